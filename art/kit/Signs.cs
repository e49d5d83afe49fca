namespace Ostrevalde.Art;

/// <summary>Plain shapes that point, add and take away. They take the colour of their tone, and arrows are turned where they are needed.</summary>
public static class Signs
{
    /// <summary>Points to the right.</summary>
    public static readonly Sprite Arrow = Sign("arrow", 0.28f, 0.12f, 0.78f, 0.5f, 0.28f, 0.88f);
    public static readonly Sprite Minus = Sign("minus", 0.12f, 0.38f, 0.88f, 0.38f, 0.88f, 0.62f, 0.12f, 0.62f);
    public static readonly Sprite Plus = Sign("plus", 0.38f, 0.12f, 0.62f, 0.12f, 0.62f, 0.38f, 0.88f, 0.38f, 0.88f, 0.62f, 0.62f, 0.62f,
        0.62f, 0.88f, 0.38f, 0.88f, 0.38f, 0.62f, 0.12f, 0.62f, 0.12f, 0.38f, 0.38f, 0.38f);

    /// <summary>A cloth that hangs from above, and what is sewn onto it.</summary>
    public static readonly Sprite Banner = new("banner", (canvas, box) =>
    {
        var (left, right, middle, foot) = (box.Width * 0.1f, box.Width * 0.9f, box.Width / 2, box.Height * 0.8f);
        canvas.Fill(Shapes.Polygon(left, 0, right, 0, right, box.Height, middle, foot, left, box.Height), Palette.White);
        canvas.Fill(Shapes.Polygon(middle, 0, right, 0, right, box.Height, middle, foot), Palette.White.Shade(-0.12f));
    }, IsTinted: true);

    public static readonly Sprite Trim = new("trim", (canvas, box) =>
    {
        var (left, right, middle, height) = (box.Width * 0.1f, box.Width * 0.9f, box.Width / 2, box.Height);
        canvas.Fill(Shapes.Polygon(left, height * 0.9f, middle, height * 0.7f, right, height * 0.9f, right, height * 0.95f, middle, height * 0.75f, left, height * 0.95f), Palette.White);
        canvas.Fill(new SKRect(left, 0, right, height * 0.05f), Palette.White);
    }, IsTinted: true);

    /// <summary>Around a sign: its part tells how much time is left.</summary>
    public static readonly Sprite Ring = new("ring", (canvas, box) =>
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = box.Width * 0.1f, Color = Palette.White };
        canvas.DrawOval(box.Inset(box.Width * 0.06f), paint);
    }, IsTinted: true);

    /// <summary>Turns while something is awaited.</summary>
    public static readonly Sprite Wheel = new("wheel", (canvas, box) =>
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Butt, StrokeWidth = box.Width * 0.16f, Color = Palette.White };
        for (var part = 0; part < 8; part++)
        {
            paint.Color = Palette.White.WithAlpha((byte)(255 * (part + 1) / 8));
            canvas.DrawArc(box.Inset(box.Width * 0.14f), part * 45, 33, false, paint);
        }
    }, IsTinted: true);

    /// <param name="outline">x and y in turn, from 0 to 1.</param>
    static Sprite Sign(string name, params float[] outline) => new(name, (canvas, box) => canvas.Fill(Shapes.Polygon([.. outline.Select(part => part * box.Width)]), Palette.White), IsTinted: true);
}
