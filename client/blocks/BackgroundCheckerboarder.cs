namespace Ostrevalde.Client;

/// <summary>The ground of a table's line. Every second one is lighter, so that the eye stays on its line.</summary>
public sealed class BackgroundCheckerboarder : Component
{
    SKColor color;

    /// <param name="line">Counted from 0.</param>
    public void SetLine(int line) => SetColor(line % 2 == 0 ? Palette.Paper100 : SKColor.Empty);

    /// <summary>For a line that stands out.</summary>
    public void SetColor(SKColor own) => ChangeLook(ref color, own);

    public override void Draw(DrawList list, SKRect box, Ground ground) => list.Fill(box, color);
}

public sealed partial class Layout
{
    /// <summary>A line of a table. Lines stand without gaps.</summary>
    public BackgroundCheckerboarder TableLine(ReadOnlySpan<Component> cells) =>
        Group("TableLine", new Row(Grid.Unit, new(12, 6, 12, 6)), cells).Object.Add(new BackgroundCheckerboarder());
}
