namespace Ostrevalde.Art;

/// <summary>The game's title: carved letters of lamplight on a night edge, and
/// a cut gem between two strokes below.</summary>
public static class Logo
{
    public const float Width = 680, Height = 140;
    const string Title = "OSTREVALDE";
    const float Middle = Width / 2, Baseline = 82, GemLine = 116;

    public static readonly Sprite Sprite = new("logo", (canvas, box) =>
    {
        canvas.Save();
        canvas.Scale(box.Width / Width, box.Height / Height);
        PaintTitle(canvas);
        Signs.Gem(canvas, Middle, GemLine, 20, 244);
        canvas.Restore();
    }) { Aspect = Width / Height };

    static void PaintTitle(SKCanvas canvas)
    {
        using var letters = Letters();
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round,
            Color = Palette.Night900, StrokeWidth = 20
        };
        canvas.Translate(0, 4);
        canvas.DrawPath(letters, paint);
        canvas.Translate(0, -1);
        paint.Color = Palette.Gold800;
        paint.StrokeWidth = 8;
        canvas.DrawPath(letters, paint);
        canvas.Translate(0, -3);
        paint.Style = SKPaintStyle.Fill;
        paint.Shader = SKShader.CreateLinearGradient(new(0, Baseline - 62), new(0, Baseline),
            [Palette.Paper100, Palette.Gold200, Palette.Gold400, Palette.Gold600], [0, 0.49f, 0.5f, 1],
            SKShaderTileMode.Clamp);
        canvas.DrawPath(letters, paint);
    }

    static SKPath Letters()
    {
        var face = Fonts.For(Type.Logo.Family, Type.Logo.Weight).FirstOrDefault();
        using var font = new SKFont(face?.Typeface ?? SKTypeface.CreateDefault(), Type.Logo.Size);
        return font.GetTextPath(Title, new SKPoint(Middle - font.MeasureText(Title) / 2, Baseline));
    }
}
