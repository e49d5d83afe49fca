namespace Ostrevalde.Engine;

/// <summary>The track of a scroll bar: its thumb shows how much of the view is seen, and can be dragged.</summary>
public sealed class ScrollHandle(ScrollView view) : Control, IDragHandler
{
    const float Shortest = 32;

    float grip;

    public ScrollAxis Axis => view.Down;

    /// <summary>Everything is seen already.</summary>
    public bool IsIdle => Axis.Overflow < 1;

    /// <summary>Where the thumb stands in the element's box.</summary>
    public SKRect Thumb(SKRect box)
    {
        var (way, length) = Measure(box.Height);
        var start = way * Math.Clamp(Axis.Share, 0, 1);
        return SKRect.Create(box.Left, box.Top + start, box.Width, length);
    }

    protected override void OnCreated()
    {
        view.Moved += Redraw;
        view.Resized += Redraw;
    }

    protected override void OnDestroyed()
    {
        view.Moved -= Redraw;
        view.Resized -= Redraw;
    }

    /// <summary>A press beside the thumb brings its middle there.</summary>
    protected override void OnDown(Pointer pointer)
    {
        var thumb = Thumb(SKRect.Create(Rect.Width, Rect.Height));
        var at = Along(pointer);
        grip = at >= thumb.Top && at <= thumb.Bottom ? at - thumb.Top : thumb.Height / 2;
        Follow(pointer);
    }

    public void DragMoved(Pointer pointer) => Follow(pointer);

    void Follow(Pointer pointer)
    {
        var (way, _) = Measure(Rect.Height);
        if (way > 0) view.ScrollTo(Axis, (Along(pointer) - grip) / way * Axis.Overflow);
    }

    float Along(Pointer pointer) => Rect.FromCanvas(pointer.Position).Y;

    (float Way, float Length) Measure(float track)
    {
        var length = Math.Clamp(track * Axis.Visible / Math.Max(1, Axis.Length), Math.Min(Shortest, track), track);
        return (track - length, length);
    }
}
