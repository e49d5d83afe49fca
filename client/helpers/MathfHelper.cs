using Ostrevalde.Rules;

namespace Ostrevalde.Client;

/// <summary>Clamps and roundings of amounts. Mind which halves go up and which to the even neighbour.</summary>
public static class MathfHelper
{
    public static int ClampToInt(long val) => int.CreateSaturating(val);
    public static int ClampToInt(float val) => int.CreateSaturating(val);
    public static long ClampToLong(double val) => long.CreateSaturating(val);

    public static double Clamp(double v, double min, double max) => v < min ? min : v > max ? max : v;
    public static long Clamp(long v, long min, long max) => v < min ? min : v > max ? max : v;
    public static long Max(long first, long second) => Math.Max(first, second);

    public static long Lerp(long a, long b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        // Single precision would miss the end of a long way.
        return t >= 1 - 1e-6f ? b : a + RoundToLong(t * (b - a));
    }

    /// <summary>Halves to the even neighbour.</summary>
    public static long RoundToLong(float val) => long.CreateSaturating(Math.Round((double)val));

    /// <summary>Halves up: -2.5 becomes -2.</summary>
    public static int RoundToInt(float val) => Numbers.HalfUp(val);
    public static float Round(float val) => MathF.Floor(val) + (val - MathF.Floor(val) >= 0.5f ? 1 : 0);

    public static int? NullableMin(int? first, int? second) => first is null || second < first ? second : first;
    public static int? NullableMax(int? first, int? second) => first is null || second > first ? second : first;

    /// <summary>Whether the endless line through both points touches the circle.</summary>
    public static bool CircleIntersectsLine(IntVector2 circleCenter, float circleRadius, IntVector2 linePoint1,
        IntVector2 linePoint2)
    {
        var (a, b) = (linePoint1 - circleCenter, linePoint2 - circleCenter);
        var cross = (long)a.x * b.y - (long)b.x * a.y;
        return circleRadius * circleRadius * (b - a).ToVector2().LengthSquared() >= cross * cross;
    }
}
