namespace Ostrevalde.Game.Ui;

/// <summary>A row of buttons that belongs to a place on a map and moves with it, as far as the canvas reaches.</summary>
public sealed class FloatingButtons(RectTransform row) : Component
{
    const float Below = 8, Edge = 8;

    /// <param name="place">A point of the canvas. The row stands below its middle.</param>
    public void MoveTo(SKPoint place)
    {
        var half = row.MeasureWidth().Wanted / 2 + Edge;
        var lowest = Stage.Height - row.MeasureHeight(half * 2).Wanted - Edge;
        row.Shift = new(Math.Clamp(place.X, half, World.Stage.Width - half), Math.Clamp(place.Y + Below, Edge, lowest));
    }
}

public sealed partial class Layout
{
    public FloatingButtons FloatingButtons(ReadOnlySpan<Component> buttons)
    {
        var row = Row(buttons).Pinned(new(0, 0, 0.5f, 0));
        return Layers([row]).Object.Add(new FloatingButtons(row.Rect));
    }
}
