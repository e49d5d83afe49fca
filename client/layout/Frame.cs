namespace Ostrevalde.Client;

/// <summary>The size classes of windows, in canvas units. These are the only positions of windows in the house.</summary>
/// <param name="Side">0 docks at the left, 0.5 stands in the middle, 1 docks at the right.</param>
/// <param name="Top">None: in the middle of the height.</param>
public sealed record FrameSize(Func<float, float> Width, float LeastHeight, float MostHeight, float Side = 0.5f,
    float? Top = null)
{
    /// <summary>Beyond this width only the map grows.</summary>
    public const float WidestCanvas = 1680;
    const float Edge = 8;

    public static readonly FrameSize Full = new(canvas => canvas, Stage.Height, Stage.Height, Top: 0);
    public static readonly FrameSize Large = new(canvas => Math.Min(960, canvas - 32), 648, 648, Top: 56);
    public static readonly FrameSize LargeRight = new(canvas => Math.Clamp(canvas / 2, 480, 640), 648, 648, 1, 56);
    public static readonly FrameSize LargeLeft = new(_ => 480, 648, 648, 0, 56);
    public static readonly FrameSize Medium = new(_ => 640, 520, 520, Top: 104);
    public static readonly FrameSize MediumRight = Medium with { Side = 1 };
    public static readonly FrameSize Small = new(_ => 480, 240, 480);
    public static readonly FrameSize SmallRight = Small with { Side = 1, MostHeight = 560 };
    public static readonly FrameSize Popup = new(_ => 480, 0, 560);

    internal void Place(RectTransform panel, float canvasWidth, float canvasHeight)
    {
        var wide = Width(canvasWidth);
        var high = Math.Clamp(panel.MeasureHeight(wide).Wanted, LeastHeight, MostHeight);
        var middle = Math.Min(canvasWidth, WidestCanvas);
        var x = (canvasWidth - middle) / 2 + (Side == 0.5f ? (middle - wide) / 2 : Edge + (middle - wide - 2 * Edge) * Side);
        panel.Place(MathF.Round(x), Top ?? MathF.Round((canvasHeight - high) / 2), wide, high);
    }
}

/// <summary>A window's panel with its title and close button.</summary>
/// <param name="back">Hidden, until a window needs another way than closing.</param>
public sealed class Frame(FrameSize size, LocalizedLabel title, Button close, Button back) : Component
{
    public FrameSize Size => size;
    public LocalizedLabel Title => title;
    public Button Close => close;
    public Button Back => back;
}

/// <summary>Lies below a window that fills the canvas: its cut corners would show the world.</summary>
sealed class Backdrop : Cover
{
    const float Corner = 16;

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        foreach (var x in (ReadOnlySpan<float>)[box.Left, box.Right - Corner])
            foreach (var y in (ReadOnlySpan<float>)[box.Top, box.Bottom - Corner])
                list.Fill(SKRect.Create(x, y, Corner, Corner), Palette.Night900);
    }
}

/// <summary>A window's title. Without one, a jewel stands in its place.</summary>
sealed class TitleLabel() : LocalizedLabel(Type.Title)
{
    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        if (Text == "") list.Image(Signs.Jewel,
            SKRect.Create(MathF.Round(box.MidX - 80), MathF.Round(box.MidY - 10), 160, 20), SKColors.White);
        else base.Draw(list, box, ground);
    }
}

/// <summary>Gives each window the place and size of its class on the canvas;
/// what has no frame gets the whole canvas.</summary>
public sealed class WindowPlaces : Layers
{
    public override void Arrange(float width, float height)
    {
        foreach (var window in Object.Children)
            if (!window.IsActive) continue;
            else if (window.Get<Frame>() is { } frame) frame.Size.Place(window.Rect, width, height);
            else window.Rect.Place(0, 0, width, height);
    }
}

/// <summary>Keeps what stands in it in the middle, and no wider than a person reads with ease.</summary>
sealed class Middle(float most) : Layers
{
    public override void Arrange(float width, float height)
    {
        var wide = Math.Min(width, most);
        foreach (var part in Parts) part.Place(MathF.Round((width - wide) / 2), 0, wide, height);
    }
}

public sealed partial class Layout
{
    const float CloseSize = 40, FullContent = 1200;

    public Frame Frame(FrameSize size, string titleId, ReadOnlySpan<Component> parts)
    {
        var title = New("Title")
            .Add(new TitleLabel { Align = Align.Centre, Ink = Tone.Bright.Ink(), LeastSize = 14 }).Fill();
        if (titleId != "") title.Refresh(titleId);
        var close = Pressing(Face("Close", Kit.Close, Ground.Stone, new Layers(), []).AtLeast(CloseSize, CloseSize)
            .Pinned(new(1, 0, 1, 0, -8, 6)), null);
        var arrow = Icon(Signs.Arrow, 20);
        arrow.Angle = 180;
        var back = Pressing(Face("Back", Kit.Night, Ground.Night, new Layers(), [arrow]).AtLeast(CloseSize, CloseSize)
            .Pinned(new(0, 0, 0, 0, 8, 6)), null);
        back.IsActive = false;
        var bar = Face("TitleBar", null, Ground.Night, new Row(0, new(CloseSize + 16, 0, CloseSize + 16, 4)),
            [title.Grow(), close, back]);
        bar.Rect.OwnHeight = Grid.TitleHeight;
        Component body = Group("Body", new Column(Grid.Gap, Grid.Gap), parts);
        if (size == FrameSize.Full) body = Group("Middle", new Middle(FullContent), [body]);
        var panel = Face("Frame", null, Ground.Night, new Column(0), [bar, body.Grow()]);
        if (size == FrameSize.Full) panel.Object.Add(new Backdrop());
        panel.Object.Add(new Panel(Kit.Window, -6));
        return panel.Object.Add(new Frame(size, title, close, back));
    }

    /// <summary>The refusing button first, the confirming one last; information stands at the left.</summary>
    public Component Footer(ReadOnlySpan<Component> buttons, Component? info = null)
    {
        var row = Row([Space(), .. buttons], Grid.Gap);
        return info is null ? row : RowOrColumn([info, row.Grow()]);
    }
}
