namespace Ostrevalde.Engine;

/// <summary>
/// Texts as pictures of their own, such as the names over places in the world. The interface uses a <see
/// cref="Label"/>.
/// </summary>
public static class Writing
{
    public static SKSize Measure(string text, TextStyle style) =>
        text == "" ? default : new(Paragraph.Of(text, style).Full, Paragraph.Of(text, style).Line);

    /// <summary>Paints the text on one line in the middle of a box, in the canvas' own scale.</summary>
    public static void Paint(SKCanvas canvas, string text, TextStyle style, SKRect box, SKColor colour)
    {
        if (text == "") return;
        var line = Paragraph.Of(text, style).Break(float.MaxValue)[0];
        line.Paint(canvas, box.MidX - line.Width / 2, box.MidY + style.Size * TextLine.Middle, style, colour);
    }
}
