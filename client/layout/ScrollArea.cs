namespace Ostrevalde.Client;

/// <summary>
/// A scroll view with its bar. The bar stands in the padding of the panel around, so it takes no room from the rows.
/// </summary>
public sealed class ScrollArea(ScrollView view, RectTransform bar) : Layers
{
    const float BarGap = 4, BarWidth = 8;

    public ScrollView View => view;

    /// <summary>Whatever opens begins at its top; a chat at its end.</summary>
    protected override void OnEnabled()
    {
        if (view.Offset != 0 && !view.KeepsEnd) view.ScrollTo(0);
    }

    public override void Arrange(float width, float height)
    {
        view.Rect.Place(0, 0, width, height);
        bar.Place(width + BarGap, 0, BarWidth, height);
    }
}

public sealed class ScrollBar(ScrollHandle handle) : Component
{
    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        if (handle.IsIdle) return;
        list.Image(Kit.ScrollTrack, box);
        list.Image(Kit.ScrollBar, handle.Thumb(box));
    }
}

public sealed partial class Layout
{
    static ScrollArea Scrolling(Component content)
    {
        var view = new ScrollView();
        var bar = New("ScrollBar").Add(new ScrollHandle(view));
        bar.Object.Add(new ScrollBar(bar));
        return Group("ScrollArea", new ScrollArea(view, bar.Rect), [Group("Scroll", view, [content]), bar]).Fill().Grow();
    }
}
