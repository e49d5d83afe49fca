namespace Ostrevalde.Client;

/// <summary>Lets a drag that begins on this element move a scroll view that lies elsewhere.</summary>
public sealed class ScrollRectDragger(ScrollView scrollRect) : Component, IDragHandler
{
    public void DragPrepared(Pointer pointer) => scrollRect.DragPrepared(pointer);
    public void DragBegun(Pointer pointer) => scrollRect.DragBegun(pointer);
    public void DragMoved(Pointer pointer) => scrollRect.DragMoved(pointer);
    public void DragEnded(Pointer pointer) => scrollRect.DragEnded(pointer);
}
