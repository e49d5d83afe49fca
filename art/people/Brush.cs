namespace Ostrevalde.Art;

/// <summary>What faces are painted with. A polygon with softened corners is the basic stroke.</summary>
abstract class Brush(SKCanvas canvas)
{
    protected SKCanvas Canvas => canvas;

    protected void Soft(float round, SKColor colour, params ReadOnlySpan<float> points)
    {
        using var path = Shapes.Polygon(points);
        Path(round, colour, path);
    }

    protected void Flat(SKColor colour, params ReadOnlySpan<float> points) => Soft(0, colour, points);

    protected void Path(float round, SKColor colour, SKPath path)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        if (round > 0) paint.PathEffect = SKPathEffect.CreateCorner(round);
        canvas.DrawPath(path, paint);
    }

    /// <summary>A cut stone: a lock of hair or a bead.</summary>
    protected void Gem(float x, float y, float radius, SKColor colour)
    {
        Soft(1, colour, [.. Enumerable.Range(0, 7)
            .SelectMany(i => new[] { x + MathF.Sin(i * 0.9f) * radius, y - MathF.Cos(i * 0.9f) * radius })]);
        Flat(colour.Shade(0.12f), x, y, x - radius * 0.7f, y - radius * 0.4f, x, y - radius * 0.86f);
    }

    protected void Disc(float x, float y, float radius, SKColor colour) => Oval(x, y, radius, radius, colour);

    protected void Oval(float x, float y, float wide, float tall, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawOval(x, y, wide, tall, paint);
    }

    protected void Ring(float x, float y, float radius, SKColor colour)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = colour, Style = SKPaintStyle.Stroke,
            StrokeWidth = 1.8f
        };
        canvas.DrawCircle(x, y, radius, paint);
    }

    protected void Line(SKColor colour, float width, params ReadOnlySpan<float> points)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(points[0], points[1]);
        for (var i = 2; i < points.Length; i += 2) builder.LineTo(points[i], points[i + 1]);
        using var path = builder.Detach();
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = colour, Style = SKPaintStyle.Stroke,
            StrokeWidth = width
        };
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.PathEffect = SKPathEffect.CreateCorner(4);
        canvas.DrawPath(path, paint);
    }
}
