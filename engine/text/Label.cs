namespace Ostrevalde.Engine;

/// <summary>
/// A text that breaks into lines where it must; it may have tags, see <see cref="Markup"/>. The ground it stands on
/// decides its colour.
/// </summary>
public class Label(TextStyle style) : Content
{
    /// <summary>Readable on each ground, for texts that are given no colour.</summary>
    internal static readonly Func<Ground, SKColor> PlainInk = ground =>
        ground is Ground.Paper or Ground.Gold ? SKColors.Black : SKColors.White;

    string text = "";
    TextStyle style = style;
    Align align;
    bool breaks = true;
    float? leastSize;
    Func<Ground, SKColor> ink = PlainInk;
    Paragraph? paragraph;
    (Paragraph Of, SKSize Room, TextStyle Style, TextLine[] Lines)? kept;

    public string Text { get => text; set => Set(ref text, value); }
    public TextStyle Style { get => style; set => Set(ref style, value); }
    public Align Align { get => align; set => ChangeLook(ref align, value); }

    /// <summary>Off: always on one line, and never given less room than that needs.</summary>
    public bool Breaks { get => breaks; set => Set(ref breaks, value); }

    /// <summary>Set, the letters shrink down to this size where there is too little room.</summary>
    public float? LeastSize { get => leastSize; set => Set(ref leastSize, value); }
    public Func<Ground, SKColor> Ink { get => ink; set => ChangeLook(ref ink, value); }

    /// <summary>The height of each of its lines.</summary>
    public float LineHeight => Paragraph.Line;

    Paragraph Paragraph => paragraph is { IsCurrent: true } ? paragraph : paragraph = Paragraph.Of(text, style);
    float LeastShare => leastSize is { } least ? Math.Min(1, least / style.Size) : 1;

    public override Extent MeasureWidth() =>
        text == "" ? default
            : new(MathF.Ceiling((breaks ? Paragraph.Longest : Paragraph.Full) * LeastShare),
                MathF.Ceiling(Paragraph.Full));

    public override Extent MeasureHeight(float width)
    {
        if (text == "") return default;
        var wanted = Paragraph.CountLines(breaks ? width : float.MaxValue) * Paragraph.Line;
        return new(leastSize is null || !breaks
            ? wanted : Paragraph.CountLines(width / LeastShare) * Paragraph.Line * LeastShare, wanted);
    }

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        if (text == "") return;
        var (of, _, fitting, lines) = Fit(box.Size);
        // Capitals stand in the middle of their line.
        var baseline = box.MidY - (lines.Length - 1) * of.Line / 2 + fitting.Size * TextLine.Middle;
        for (var i = 0; i < lines.Length; i++)
            lines[i].Draw(list, box.Left + (box.Width - lines[i].Width) * (int)align / 2, baseline + i * of.Line, fitting,
                ink(ground));
    }

    /// <summary>Where the letters stand, without the air around them.</summary>
    public SKRect InkIn(SKRect box)
    {
        if (text == "") return SKRect.Create(box.MidX, box.MidY, 0, 0);
        var (of, _, fitting, lines) = Fit(box.Size);
        var (width, height) = (lines.Max(line => line.Width), (lines.Length - 1) * of.Line + fitting.Size);
        return SKRect.Create(box.Left + (box.Width - width) * (int)align / 2, box.MidY - height / 2, width, height);
    }

    (Paragraph Of, SKSize Room, TextStyle Style, TextLine[] Lines) Fit(SKSize room)
    {
        if (kept is { Of.IsCurrent: true } fitted && fitted.Room == room) return fitted;
        var fitting = Paragraph;
        var size = style.Size;
        while (size - 1 >= leastSize && !Fits(fitting, room)) fitting = Paragraph.Of(text, Sized(--size));
        kept = (fitting, room, Sized(size), fitting.Break(breaks ? room.Width : float.MaxValue));
        return kept.Value;
    }

    bool Fits(Paragraph trial, SKSize room) =>
        breaks ? trial.Longest <= room.Width && trial.CountLines(room.Width) * trial.Line <= room.Height + 0.5f
            : trial.Full <= room.Width;

    TextStyle Sized(float size) =>
        size == style.Size ? style : style with { Size = size, Line = MathF.Ceiling(style.Line * size / style.Size) };

    void Set<T>(ref T field, T value)
    {
        if (Change(ref field, value))
        {
            paragraph = null;
            kept = null;
        }
    }
}
