using System.IO.Compression;

namespace Ostrevalde.Game.Map;

/// <summary>Tells for every cell of a large pattern how the ground looks and what lies on it.
/// The pattern is made beforehand by the developers' tools.</summary>
/// <param name="codeArray">A cell's code is read when the cell is first seen: most never are.</param>
public sealed class TileSampler(int patternWidth, int patternHeight, byte[] codeArray)
{
    public const string InstancePath = "ground.br";

    /// <summary>The highest value of an ordinary decal; those above are rare and stand alone.</summary>
    const int HighestOrdinary = 3;
    const int SameCorners = 1111;

    static TileSampler? instance;

    public static TileSampler Instance => instance ??= Load();

    public int width => patternWidth;
    public int height => patternHeight;

    /// <summary>Four digits: the terrains at the cell's corners.</summary>
    public int? GetTile(int x, int y) => GetCell(x, y)?.Code;
    public string? GetTransitionTile(int x, int y) => GetTile(x, y) is { } code ? $"tile_{code}" : null;

    public string? GetDecalTile(int x, int y)
    {
        if (GetCell(x, y) is not var (code, decal) || code % SameCorners != 0) return null;
        var terrain = code / SameCorners;
        if (decal <= 0) return null;
        if (decal > HighestOrdinary) return $"decal_unique_{terrain}{decal % 2 + 1}";
        return terrain == 1 && Hash(x, y) % 3 != 0 ? null : $"decal_{terrain * 10 + decal}";
    }

    /// <summary>Flat ground: terrain and decal. A border: the highest bit, the lower
    /// terrain, and which corners have the next one.</summary>
    public static byte Encode(int code, int decal)
    {
        if (code % SameCorners == 0) return (byte)(code / SameCorners * 16 + decal);
        var terrain = code.ToString().Min() - '0';
        var higher = code - terrain * SameCorners;
        var packed = terrain + 8;
        for (var digit = 1; digit <= 1000; digit *= 10) packed = packed * 2 + higher / digit % 10;
        return (byte)packed;
    }

    public static (int Code, int Decal) Decode(byte packed)
    {
        if (packed < 128) return (packed / 16 * SameCorners, packed % 16);
        int Corner(int bit) => packed >> bit & 1;
        return ((packed >> 4 & 7) * SameCorners + Corner(0) * 1000 + Corner(1) * 100 + Corner(2) * 10 + Corner(3), 0);
    }

    (int Code, int Decal)? GetCell(int x, int y) =>
        x < 0 || y < 0 || x >= width || y >= height ? null : Decode(codeArray[x + y * width]);

    static int Hash(int x, int y)
    {
        unchecked
        {
            var value = y + (x + y) * (x + y + 1) / 2;
            value = value ^ value >> 16 ^ 61;
            value *= 9;
            value ^= value >> 4;
            value *= 668265261;
            return value ^ value >> 15;
        }
    }

    static TileSampler Load()
    {
        const int side = 700;
        var codes = new byte[side * side];
        using var stream = new BrotliStream(typeof(TileSampler).Assembly.GetManifestResourceStream(InstancePath)!,
            CompressionMode.Decompress);
        stream.ReadExactly(codes);
        return new(side, side, codes);
    }
}
