namespace Ostrevalde.Art;

/// <summary>The shapes that everything flat is cut from, and the brushes that fill them.</summary>
public static class Shapes
{
    /// <summary>A rectangle with cut corners: the game's basic shape.</summary>
    public static SKPath Cut(SKRect r, float corner)
    {
        var c = Math.Min(corner, Math.Min(r.Width, r.Height) / 2);
        return Polygon(r.Left + c, r.Top, r.Right - c, r.Top, r.Right, r.Top + c, r.Right, r.Bottom - c,
            r.Right - c, r.Bottom, r.Left + c, r.Bottom, r.Left, r.Bottom - c, r.Left, r.Top + c);
    }

    /// <param name="points">x and y in turn.</param>
    public static SKPath Polygon(params ReadOnlySpan<float> points)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(points[0], points[1]);
        for (var i = 2; i < points.Length; i += 2) builder.LineTo(points[i], points[i + 1]);
        builder.Close();
        return builder.Detach();
    }

    public static SKPath Star(float x, float y, float outer, float inner, int points) =>
        Polygon([.. Enumerable.Range(0, points * 2).SelectMany(i =>
        {
            var angle = i * MathF.PI / points;
            var reach = i % 2 == 0 ? outer : inner;
            return new[] { x + MathF.Sin(angle) * reach, y - MathF.Cos(angle) * reach };
        })]);

    public static SKRect Inset(this SKRect box, float all) => box.Inset(all, all, all, all);

    public static SKRect Inset(this SKRect box, float left, float top, float right, float bottom) =>
        new(box.Left + left, box.Top + top, box.Right - right, box.Bottom - bottom);

    /// <summary>Fills a rectangle with cut corners.</summary>
    public static void Cut(this SKCanvas canvas, SKRect box, float corner, SKColor colour) =>
        canvas.Fill(Cut(box, corner), colour);

    /// <summary>Fills the path and disposes of it.</summary>
    public static void Fill(this SKCanvas canvas, SKPath path, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawPath(path, paint);
        path.Dispose();
    }

    public static void Fill(this SKCanvas canvas, SKRect box, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour };
        canvas.DrawRect(box, paint);
    }

    public static void Disc(this SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>Lets the work be seen only inside the path, of which it disposes.</summary>
    public static void Within(this SKCanvas canvas, SKPath path, Action work)
    {
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
        work();
        canvas.Restore();
        path.Dispose();
    }
}
