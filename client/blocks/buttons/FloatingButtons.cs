namespace Ostrevalde.Client;

/// <summary>A row of buttons that belongs to a place on a map and moves with it, as far as the canvas reaches.</summary>
/// <param name="margin">What has to stay free along the edges of the canvas.</param>
public sealed class FloatingButtons(RectTransform row, Edges margin) : Layers
{
    const float Below = 24;

    SKPoint place;

    /// <summary>Whoever moves the row must stand still now: a button that leaves the finger is not pressed.</summary>
    public event Action? Touched;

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
        var (right, bottom) = (Rect.Width - row.Width - margin.Right, Rect.Height - row.Height - margin.Bottom);
        row.Shift = new(Math.Clamp(place.X - row.Width / 2, margin.Left, Math.Max(margin.Left, right)),
            Math.Clamp(place.Y + Below, margin.Top, Math.Max(margin.Top, bottom)));
    }

    internal sealed class Touch(FloatingButtons group) : Component, IPointerHandler
    {
        void IPointerHandler.PointerDown(Pointer pointer) => group.Touched?.Invoke();
    }
}

public sealed partial class Layout
{
    public FloatingButtons FloatingButtons(ReadOnlySpan<Component> buttons, Edges margin)
    {
        var row = Row(buttons);
        var group = new FloatingButtons(row.Rect, margin);
        foreach (var button in buttons) button.Object.Add(new FloatingButtons.Touch(group));
        return Group("FloatingButtons", group, [row]);
    }
}
