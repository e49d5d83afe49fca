namespace Ostrevalde.Game.Troops;

/// <summary>Several figures as one shape: each reaches as far toward its corner as it is strong.</summary>
public sealed class RadarGraph : Component
{
    /// <summary>Figures of 0 still leave a shape.</summary>
    const float Core = 0.12f;

    /// <summary>Equal ones are the same picture.</summary>
    sealed record Shape(string Values);

    float[] values = [];

    public void SetStats(float[] stats) => ChangeLook(ref values, [.. stats]);

    /// <summary>From the middle of a square with an edge of 1; the first points up, the others follow clockwise.</summary>
    public static SKPoint GetDirection(int axis, int count)
    {
        var (sin, cos) = MathF.SinCos(axis * MathF.Tau / count);
        return new(sin, -cos);
    }

    public override void Draw(DrawList list, SKRect box, Ground ground) =>
        list.Paint(new Shape(string.Join(' ', values)), box, Paint);

    void Paint(SKCanvas canvas, SKRect box)
    {
        for (var ring = 3; ring > 0; ring--)
            Fill(canvas, box, _ => ring / 3f, ring % 2 == 1 ? Palette.Paper400 : Palette.Paper300);
        Fill(canvas, box, axis => Core + (1 - Core) * Math.Clamp(values[axis], 0, 1), Palette.LapisBright.WithAlpha(235));
    }

    void Fill(SKCanvas canvas, SKRect box, Func<int, float> reach, SKColor colour)
    {
        using var corners = new SKPathBuilder();
        corners.AddPoly([.. values.Select((_, axis) => new SKPoint(
            box.MidX + GetDirection(axis, values.Length).X * reach(axis) * box.Width / 2,
            box.MidY + GetDirection(axis, values.Length).Y * reach(axis) * box.Height / 2))], true);
        using var path = corners.Detach();
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawPath(path, paint);
    }
}
