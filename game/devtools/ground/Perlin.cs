namespace Ostrevalde.Game.Devtools;

/// <summary>Smooth noise from 0 to 1 that repeats after 256 units.</summary>
static class Perlin
{
    static readonly int[] order = Shuffle();

    public static float At(float x, float y)
    {
        var (left, top) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (dx, dy) = (x - left, y - top);
        float Corner(int right, int down) => Slope(order[order[left + right & 255] + top + down & 255], dx - right, dy - down);
        var (across, along) = (Smooth(dx), Smooth(dy));
        var value = float.Lerp(float.Lerp(Corner(0, 0), Corner(1, 0), across), float.Lerp(Corner(0, 1), Corner(1, 1), across), along);
        return Math.Clamp(value * 0.7f + 0.5f, 0, 1);
    }

    static float Smooth(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    // One of eight directions.
    static float Slope(int hash, float x, float y)
    {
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
