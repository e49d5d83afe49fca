namespace Ostrevalde.Game.Session;

/// <summary>The dark edge on which the start screen's texts stand. Over a running game it dims all of it.</summary>
sealed class StartShade : Component, ICatching
{
    public const float Height = 120;

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        if (World.Scene != GameConstants.SceneNameLoader) list.Fill(box, Palette.Dim);
        list.Fill(box with { Top = box.Bottom - Height }, Palette.Night900.WithAlpha(236));
        list.Fill(box with { Top = box.Bottom - Height, Bottom = box.Bottom - Height + 2 }, Palette.Gold600);
    }
}
