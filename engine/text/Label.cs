namespace Ostrevalde.Engine;

/// <summary>A text that breaks into lines where it must. The ground it stands on decides its colour.</summary>
public class Label(TextStyle style) : Content
{
    string text = "";
    TextStyle style = style;
    Align align;
    bool breaks = true;
    Func<Ground, SKColor> ink = ground => ground is Ground.Paper or Ground.Gold ? SKColors.Black : SKColors.White;
    (Paragraph? Of, float Width, TextLine[] Lines) broken;

    public string Text { get => text; set => Change(ref text, value); }
    public TextStyle Style { get => style; set => Change(ref style, value); }
    public Align Align { get => align; set => ChangeLook(ref align, value); }

    /// <summary>Off: always on one line, and never given less room than that needs.</summary>
    public bool Breaks { get => breaks; set => Change(ref breaks, value); }
    public Func<Ground, SKColor> Ink { get => ink; set => ChangeLook(ref ink, value); }

    Paragraph Paragraph => Paragraph.Of(text, style);

    public override Extent MeasureWidth() =>
        text == "" ? default : new(MathF.Ceiling(breaks ? Paragraph.Longest : Paragraph.Full), MathF.Ceiling(Paragraph.Full));

    public override Extent MeasureHeight(float width) =>
        Extent.Fixed(text == "" ? 0 : Paragraph.CountLines(breaks ? width : float.MaxValue) * style.Line);

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        if (text == "") return;
        var (lines, colour) = (Break(box.Width), ink(ground));
        // Capitals stand in the middle of their line.
        var baseline = box.MidY - lines.Length * style.Line / 2 + style.Line / 2 + style.Size * 0.355f;
        foreach (var line in lines)
        {
            var left = box.Left + (box.Width - line.Width) * (int)align / 2;
            foreach (var glyph in line.Glyphs) list.Letter(glyph.Face, glyph.Id, style.Size, left + glyph.X, baseline, glyph.Y, colour);
            baseline += style.Line;
        }
    }

    /// <summary>Where the letters stand, without the air around them.</summary>
    public SKRect InkIn(SKRect box)
    {
        if (text == "") return SKRect.Create(box.MidX, box.MidY, 0, 0);
        var lines = Break(box.Width);
        var (width, height) = (lines.Max(line => line.Width), (lines.Length - 1) * style.Line + style.Size);
        return SKRect.Create(box.Left + (box.Width - width) * (int)align / 2, box.MidY - height / 2, width, height);
    }

    TextLine[] Break(float width)
    {
        if (!breaks) width = float.MaxValue;
        if (broken.Of != Paragraph || broken.Width != width) broken = (Paragraph, width, Paragraph.Break(width));
        return broken.Lines;
    }
}
