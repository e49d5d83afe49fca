namespace Ostrevalde.Rules.Land;

/// <summary>Smooth noise from 0 to 1 that repeats after 256 units. The same
/// everywhere and forever: places in worlds depend on it.</summary>
public static class Perlin
{
    static readonly int[] order = Shuffle();

    public static float At(float x, float y)
    {
        var (left, top) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (dx, dy) = (x - left, y - top);
        var (across, along) = (Smooth(dx), Smooth(dy));
        var upper = float.Lerp(Slope(left, top, dx, dy), Slope(left + 1, top, dx - 1, dy), across);
        var lower = float.Lerp(Slope(left, top + 1, dx, dy - 1), Slope(left + 1, top + 1, dx - 1, dy - 1), across);
        return Math.Clamp(float.Lerp(upper, lower, along) * 0.7f + 0.5f, 0, 1);
    }

    static float Smooth(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    // One of eight directions for each corner.
    static float Slope(int left, int top, float x, float y)
    {
        var hash = order[order[left & 255] + top & 255];
        var (across, along) = ((hash & 2) == 0 ? x : -x, (hash & 4) == 0 ? y : -y);
        return (hash & 1) == 0 ? across + along : ((hash & 2) == 0 ? across : along) * 1.4f;
    }

    static int[] Shuffle()
    {
        int[] numbers = [.. Enumerable.Range(0, 256)];
        new Random(42).Shuffle(numbers);
        return numbers;
    }
}
