namespace Ostrevalde.Client;

/// <summary>A row of buttons that belongs to a place on a map and moves with it, as far as the canvas reaches.</summary>
public sealed class FloatingButtons(RectTransform row) : Layers
{
    const float Below = 24, Edge = 8;

    SKPoint place;

    /// <param name="newPlace">A point of the canvas. The row stands below its middle.</param>
    public void MoveTo(SKPoint newPlace)
    {
        place = newPlace;
        Follow();
    }

    public override void Arrange(float width, float height)
    {
        var wide = row.MeasureWidth().Wanted;
        row.Place(0, 0, wide, row.MeasureHeight(wide).Wanted);
        Follow();
    }

    // Nothing is laid out anew while the map moves.
    void Follow()
    {
        var (right, bottom) = (Rect.Width - row.Width - Edge, Rect.Height - row.Height - Edge);
        row.Shift = new(Math.Clamp(place.X - row.Width / 2, Edge, Math.Max(Edge, right)), Math.Clamp(place.Y + Below, Edge, Math.Max(Edge, bottom)));
    }
}

public sealed partial class Layout
{
    public FloatingButtons FloatingButtons(ReadOnlySpan<Component> buttons)
    {
        var row = Row(buttons);
        return Group("FloatingButtons", new FloatingButtons(row.Rect), [row]);
    }
}
