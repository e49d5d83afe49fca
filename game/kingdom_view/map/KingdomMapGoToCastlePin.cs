namespace Ostrevalde.Game.KingdomView;

/// <summary>Points to the own castle when it is out of sight, and leads there.</summary>
public sealed partial class KingdomMapGoToCastlePin(Action pressed) : View
{
    const float Nearby = 8;

    /// <summary>From the screen's edges to the middle of the pin, so that it stands beside bars and buttons.</summary>
    const float Left = 348, Top = 128, Right = 144, Bottom = 112;

    /// <summary>The chat reaches farther into the map than the panels above it.</summary>
    const float BesideChat = 504, AboveChat = 160;

    /// <param name="gridDiff">From the castle to the middle of the view, in tiles.</param>
    public void Calculate(IntVector2 gridDiff)
    {
        var away = gridDiff.ToVector2();
        IsActive = away.Length() > Nearby;
        if (!IsActive) return;
        // Seen along the map's diagonal.
        var way = Vector2.Normalize(new Vector2(away.Y - away.X, away.X + away.Y));
        Rect.Pin = PlaceAtEdge(way);
        arrow.Angle = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
        distanceLabel.RefreshExplicit($"{away.Length():N0}");
        icon.Sprite = ResourceHandler.Instance.GetBuildingSprite(
            BuildingId.Castle, UserManager.Instance.GetCachedUserInfo()?.race);
    }

    Pin PlaceAtEdge(Vector2 way)
    {
        var screen = new Vector2(World.Stage.Width, Stage.Height);
        var middle = screen / 2;
        var side = way.X < 0 ? Left : screen.X - Right;
        var end = way.Y < 0 ? Top : screen.Y - Bottom;
        var toSide = (side - middle.X) / way.X;
        var toEnd = (end - middle.Y) / way.Y;
        var place = middle + way * Math.Min(toSide, toEnd);
        if (place.Y > screen.Y - AboveChat) place.X = Math.Max(place.X, BesideChat);
        return Pin.On(place.X / screen.X, place.Y / screen.Y);
    }

    void ActionPressed() => pressed();
}
