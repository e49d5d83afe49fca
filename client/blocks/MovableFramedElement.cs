namespace Ostrevalde.Client;

/// <summary>A picture behind its frame. Where it is larger, the player drags it to see the rest.</summary>
public sealed class MovableFramedElement(RectTransform content) : Layers, IClipping, IDragHandler
{
    /// <summary>From the middle of the frame to that of the picture.</summary>
    public SKPoint Offset { get; private set; }

    public override Extent MeasureWidth() => new(0, content.MeasureWidth().Wanted);
    public override Extent MeasureHeight(float width) => new(0, content.MeasureHeight(width).Wanted);

    public override void Arrange(float width, float height)
    {
        base.Arrange(width, height);
        var wide = content.MeasureWidth().Wanted;
        var high = content.MeasureHeight(wide).Wanted;
        content.Place((width - wide) / 2, (height - high) / 2, wide, high);
        MoveContentTo(Offset);
    }

    public void MoveContentByScreen(SKPoint moved) => MoveContentTo(Offset + moved);

    /// <summary>Goes there, or as near as the edges allow.</summary>
    public void MoveContentTo(SKPoint offset)
    {
        var (x, y) = (Math.Abs(content.Width - Rect.Width) / 2, Math.Abs(content.Height - Rect.Height) / 2);
        Offset = new(Math.Clamp(offset.X, -x, x), Math.Clamp(offset.Y, -y, y));
        content.Shift = new(MathF.Round(Offset.X), MathF.Round(Offset.Y));
    }

    void IDragHandler.DragMoved(Pointer pointer) => MoveContentByScreen(pointer.Moved);
}

public sealed partial class Layout
{
    public MovableFramedElement Framed(Component picture) =>
        Group("Framed", new MovableFramedElement(picture.Rect),
            [picture, New("Frame").Add(new Picture(0) { Piece = Kit.PictureFrame, Fills = true })]);
}
