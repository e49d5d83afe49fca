namespace Ostrevalde.Game.KingdomView;

/// <summary>Points to the own castle when it is out of sight, and leads there.</summary>
public sealed partial class KingdomMapGoToCastlePin(Action pressed) : View
{
    const float Nearby = 8;

    /// <summary>How far from the middle the pin stands, in parts of the screen.</summary>
    static readonly Vector2 reach = new(0.34f, 0.3f);

    /// <param name="gridDiff">From the castle to the middle of the view, in tiles.</param>
    public void Calculate(IntVector2 gridDiff)
    {
        var away = gridDiff.ToVector2();
        IsActive = away.Length() > Nearby;
        if (!IsActive) return;
        // Seen along the map's diagonal.
        var way = Vector2.Normalize(new Vector2(away.Y - away.X, away.X + away.Y));
        Rect.Pin = Pin.On(0.5f + way.X * reach.X, 0.5f + way.Y * reach.Y);
        arrow.Angle = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
        distanceLabel.RefreshExplicit($"{away.Length():N0}");
        icon.Sprite = ResourceHandler.Instance.GetBuildingSprite(
            BuildingId.Castle, UserManager.Instance.GetCachedUserInfo()?.race);
    }

    void ActionPressed() => pressed();
}
