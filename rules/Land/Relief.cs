using System.Numerics;

namespace Ostrevalde.Rules.Land;

/// <summary>Where rivers flow, lakes rest and mountains stand, as a traveller would draw it.</summary>
static class Relief
{
    /// <summary>Flows from the left end to the right one through the middle of the kingdom.</summary>
    static readonly Vector2[] river = Draw(-95, 0, -80, 3, -70, 1, -60, -5, -51, -7, -43, -2, -36, 5, -28, 6, -21, 2,
        -15, -1.5f, -10, -2.9f, -6.5f, -2, -3.75f, -1.2f, -1.6f, -1.9f, 0.3f, -1.8f, 1.5f, -0.8f, 3.1f, 0.4f, 4.9f, 1.2f,
        6.75f, 1.8f, 10, 3.3f, 15, 7.5f, 21, 9.5f, 28, 8, 35, 2, 42, -1, 50, 3, 57, 9, 66, 8, 76, 3, 95, 2);

    /// <summary>Each begins at its spring and ends in another water.</summary>
    static readonly Vector2[][] streams =
    [
        Draw(-8, 82, -4, 70, 4, 62, 3, 53, -5, 46, -8, 38, -3, 31, 7, 26, 14, 20, 21, 9.5f),
        Draw(22, 66, 18, 56, 24, 48, 20, 40, 12, 35, 7, 26),
        Draw(-45, 45, -40, 36, -44, 28, -38, 20, -30, 15, -28, 6),
        Draw(50, 42, 46, 33, 52, 25, 47, 17, 50, 3),
        Draw(-22, -70, -18, -60, -24, -52, -20, -43, -12, -36, -14, -27, -9, -18, -12, -10, -10, -2.9f),
        Draw(10, -82, 14, -70, 8, -60, 0, -52, -2, -44, -12, -36),
        Draw(30, -62, 26, -52, 31, -44, 40, -38, 38, -28, 30, -22, 33, -12, 42, -1),
        Draw(-50, -40, -46, -31, -53, -24, -50, -15, -51, -7),
    ];

    static readonly Vector2[][] crests =
    [
        Draw(-19, 7.5f, -16.5f, 4.5f, -11.5f, 4, -7.5f, 2, -5.4f, 2.1f, -4, 3.1f, -2.4f, 3.9f, -0.3f, 4.4f,
            2, 4.9f, 5.5f, 5, 9.5f, 6.75f, 12, 11),
        Draw(-30, 27, -24, 33, -20, 41, -16, 50, -18, 60),
        Draw(30, 17, 34, 28, 38, 38, 34, 47),
        Draw(-60, 5, -54, 14, -50, 22),
        Draw(58, 21, 61, 15, 68, 12),
        Draw(-36, -10, -30, -18, -32, -28, -36, -38),
        Draw(8, -13, 18, -18, 20, -28, 14, -38, 18, -48),
        Draw(50, -9, 56, -16, 50, -24, 52, -32),
        Draw(-8, -55, -12, -64, -6, -74),
        Draw(10, 45, 8, 56, 10, 66, 6, 76),
        Draw(-68, -6, -61, -15),
        Draw(-21, 13, -17, 21, -20, 26),
        Draw(-24, -10, -21, -18, -24, -27),
    ];

    /// <summary>The middle and the size of each, in metres.</summary>
    static readonly (Vector2 Middle, float Size)[] lakes =
    [
        (At(-5.8f, -2.2f), 21), (At(21, 9), 34), (At(-28, 7), 26), (At(-12, -35), 30), (At(42, 0), 30), (At(7, 26), 24),
        (At(-51, -8), 28), (At(31, -44), 22), (At(-42, 28), 22), (At(48, 20), 20), (At(3, 57), 24), (At(-14, 14), 18),
        (At(16, -8), 20), (At(-30, -48), 22), (At(4, -32), 17), (At(60, -4), 18),
    ];

    static readonly Ways water = Lay(9, 6.5f, [river], Lay(2.2f, 4.8f, streams, new())), heights = Lay(0, 0, crests, new());

    /// <summary>In metres; below 0 in the water.</summary>
    public static float ToWater(Vector2 place)
    {
        var wobble = Perlin.At(place.X / 9, place.Y / 9) - 0.5f;
        var shore = water.DistanceTo(place) + wobble * 2.5f - 1.6f * (Perlin.At(place.X / 45, place.Y / 45 + 20) - 0.5f);
        // Where a river comes into a lake, their shores flow into each other.
        foreach (var (middle, size) in lakes) shore = Join(shore, Vector2.Distance(place, middle) - size + wobble * 6, 14);
        return shore;
    }

    /// <summary>In metres to the middle of a mountain chain.</summary>
    public static float ToCrest(Vector2 place) => heights.DistanceTo(place);

    /// <summary>The nearer one; where both are near, their corner is rounded.</summary>
    static float Join(float a, float b, float round)
    {
        var both = Math.Max(0, round - MathF.Abs(a - b)) / round;
        return Math.Min(a, b) - both * both * round / 4;
    }

    static Ways Lay(float from, float to, Vector2[][] lines, Ways ways)
    {
        foreach (var line in lines) ways.Add(line, from, to);
        return ways;
    }

    // Pairs of tiles from the middle: to the right and away, as the player sees them.
    static Vector2[] Draw(params float[] numbers) => Ways.Bend([.. numbers.Chunk(2).Select(pair => At(pair[0], pair[1]))]);

    static Vector2 At(float right, float away) =>
        (new Vector2(KingdomLand.Edge / 2) + new Vector2(right + away, away - right) / MathF.Sqrt(2)) * KingdomLand.Tile;
}
