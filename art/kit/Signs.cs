namespace Ostrevalde.Art;

/// <summary>
/// Plain shapes that point, add and take away. They take the colour of their tone, and arrows are turned where they are
/// needed.
/// </summary>
public static class Signs
{
    /// <summary>Points to the right.</summary>
    public static readonly Sprite Arrow = Sign("arrow", 0.28f, 0.12f, 0.78f, 0.5f, 0.28f, 0.88f);

    /// <summary>Points to the right, too; slim enough to tell directions that lie close together.</summary>
    public static readonly Sprite Pointer = Sign("pointer", 0.02f, 0.22f, 0.98f, 0.5f, 0.02f, 0.78f, 0.24f, 0.5f);
    public static readonly Sprite Back = Sign("back", 0.72f, 0.12f, 0.72f, 0.88f, 0.22f, 0.5f);
    public static readonly Sprite Minus = Sign("minus", 0.12f, 0.38f, 0.88f, 0.38f, 0.88f, 0.62f, 0.12f, 0.62f);
    public static readonly Sprite Plus =
        Sign("plus", 0.38f, 0.12f, 0.62f, 0.12f, 0.62f, 0.38f, 0.88f, 0.38f, 0.88f, 0.62f, 0.62f, 0.62f,
            0.62f, 0.88f, 0.38f, 0.88f, 0.38f, 0.62f, 0.12f, 0.62f, 0.12f, 0.38f, 0.38f, 0.38f);

    /// <summary>A cloth that hangs from above, in folds.</summary>
    public static readonly Sprite Banner = new("banner", (canvas, box) => canvas.Within(Cloth(box), () =>
    {
        for (var fold = 0; fold < 5; fold++)
            canvas.Fill(SKRect.Create(box.Width * fold / 5, 0, box.Width / 5 + 1, box.Height),
                Palette.White.Shade(fold % 2 * -0.16f - 0.04f));
        canvas.Fill(new SKRect(0, 0, box.Width, box.Height * 0.05f), Palette.White.Shade(-0.5f));
    }), IsTinted: true) { Aspect = 0.6f };

    /// <summary>The seam of such a cloth, in a deeper shade.</summary>
    public static readonly Sprite Trim = new("trim", (canvas, box) => canvas.Within(Cloth(box), () =>
    {
        using var seam = Cloth(box);
        using var pen = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = box.Width * 0.14f,
            Color = Palette.White.Shade(-0.5f)
        };
        canvas.DrawPath(seam, pen);
    }), IsTinted: true) { Aspect = 0.6f };

    /// <summary>A cut gem between two strokes of gold, where nothing else is to be said.</summary>
    public static readonly Sprite Jewel =
        new("jewel", (canvas, box) => Gem(canvas, box.MidX, box.MidY, box.Height / 2, box.Width / 2)) { Aspect = 8 };

    /// <summary>Around a sign: its part tells how much time is left.</summary>
    public static readonly Sprite Ring = new("ring", (canvas, box) =>
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = box.Width * 0.1f,
            Color = Palette.White
        };
        canvas.DrawOval(box.Inset(box.Width * 0.06f), paint);
    }, IsTinted: true);

    /// <summary>Turns while something is awaited.</summary>
    public static readonly Sprite Wheel = new("wheel", (canvas, box) =>
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Butt,
            StrokeWidth = box.Width * 0.16f, Color = Palette.White
        };
        for (var part = 0; part < 8; part++)
        {
            paint.Color = Palette.White.WithAlpha((byte)(255 * (part + 1) / 8));
            canvas.DrawArc(box.Inset(box.Width * 0.14f), part * 45, 33, false, paint);
        }
    }, IsTinted: true);

    /// <param name="size">From its middle to each corner.</param>
    /// <param name="reach">From its middle to the end of a stroke.</param>
    public static void Gem(SKCanvas canvas, float x, float y, float size, float reach)
    {
        foreach (var side in new[] { -1, 1 })
        {
            void Stroke(float from, float to, float thick, SKColor colour) =>
                canvas.Fill(Shapes.Polygon(x + side * from, y, x + side * (from + thick * 1.6f), y - thick, x + side * to,
                    y, x + side * (from + thick * 1.6f), y + thick), colour);
            Stroke(size * 1.1f, reach, size * 0.35f, Palette.Night900);
            Stroke(size * 1.4f, reach * 0.93f, size * 0.2f, Palette.Gold400);
        }
        void Stone(float half, SKColor colour) =>
            canvas.Fill(Shapes.Polygon(x, y - half, x + half, y, x, y + half, x - half, y), colour);
        Stone(size, Palette.Night900);
        Stone(size * 0.75f, Palette.Lapis);
        canvas.Fill(Shapes.Polygon(x, y - size * 0.75f, x + size * 0.75f, y, x - size * 0.75f, y), Palette.LapisBright);
    }

    static SKPath Cloth(SKRect box) =>
        Shapes.Polygon(0, 0, box.Width, 0, box.Width, box.Height, box.MidX, box.Height * 0.84f, 0, box.Height);

    /// <param name="outline">x and y in turn, from 0 to 1.</param>
    static Sprite Sign(string name, params float[] outline) =>
        new(name, (canvas, box) =>
            canvas.Fill(Shapes.Polygon([.. outline.Select(part => part * box.Width)]), Palette.White), IsTinted: true);
}
