using System.IO.Compression;
using Ostrevalde.Game.Map;
using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.Devtools;

/// <summary>Makes the pattern of the ground from a picture with one colour for each terrain.</summary>
/// <remarks>Terrains are numbered in the order in which they appear, row by row, and
/// only those that follow each other may touch.</remarks>
public sealed class GroundBaker(SKBitmap sampleTexture, int seed = 1337420, int distance = 8, int density = 2,
    int retries = 100)
{
    readonly int width = sampleTexture.Width - 1, height = sampleTexture.Height - 1;
    readonly int[] textureArray = Number(sampleTexture);

    /// <summary>The pattern that the game ships with: meadows with woods and heaths.</summary>
    public static void Write(string file)
    {
        using var stream = new BrotliStream(File.Create(file), CompressionLevel.SmallestSize);
        stream.Write(new GroundBaker(PaintLand(701)).Bake());
    }

    public byte[] Bake()
    {
        var codes = new int[width * height];
        for (var i = 0; i < codes.Length; i++) codes[i] = GetTileHash(i % width, i / width);
        var decals = MeasureDistances(codes);
        var unique = PoissonUniqueSample();
        for (var i = 0; i < codes.Length; i++)
        {
            var noise = (int)MathF.Floor(4 * Perlin.At(i / width * 0.3f, i % width * 0.3f));
            decals[i] = codes[i] % 1111 == 0 && unique[i] > 0 ? unique[i] + 3 : Math.Clamp(noise, 0, decals[i]);
        }
        return [.. codes.Zip(decals, TileSampler.Encode)];
    }

    int GetTileHash(int x, int y)
    {
        var first = x + y * (width + 1);
        return textureArray[first] * 1000 + textureArray[first + 1] * 100 + textureArray[first + width + 1] * 10
            + textureArray[first + width + 2];
    }

    /// <summary>0 on borders, and up to 3 the farther a cell lies from the next one.</summary>
    int[] MeasureDistances(int[] codes)
    {
        var distances = codes.Select(code => code % 1111 == 0 ? 3 : 0).ToArray();
        for (var pass = 0; pass <= 1; pass++)
            for (var i = 0; i < distances.Length; i++)
                if (distances[i] == pass)
                    foreach (var near in Around(i, width, height, 2, 3))
                        distances[near] = Math.Min(distances[near], pass + 1);
        return distances;
    }

    int[] PoissonUniqueSample()
    {
        var random = new Random(seed);
        var ids = new int[width * height];
        for (var left = retries; left > 0; left--)
        {
            var cell = random.Next(width) + random.Next(height) * width;
            if (ids[cell] > 0) continue;
            var taken = Around(cell, width, height, distance, distance).Select(near => ids[near])
                .Where(id => id > 0).ToArray();
            if (taken.Length > density) continue;
            var id = random.Next(1, 10);
            while (taken.Contains(id)) id = random.Next(1, 10);
            ids[cell] = id;
            left = retries + 1;
        }
        return ids;
    }

    /// <summary>The cells around this one, in both directions; the last of those after it no longer counts.</summary>
    static IEnumerable<int> Around(int cell, int width, int height, int before, int after)
    {
        var (x, y) = (cell % width, cell / width);
        for (var row = Math.Max(0, y - before); row < Math.Min(height, y + after); row++)
            for (var column = Math.Max(0, x - before); column < Math.Min(width, x + after); column++)
                yield return column + row * width;
    }

    static int[] Number(SKBitmap picture)
    {
        var numbers = new Dictionary<SKColor, int>();
        return [.. picture.Pixels.Select(
            colour => numbers.TryGetValue(colour, out var number) ? number : numbers[colour] = numbers.Count + 1)];
    }

    static SKBitmap PaintLand(int side)
    {
        var land = new int[side * side];
        for (var i = 0; i < land.Length; i++)
        {
            float x = i % side, y = i / side;
            // The towns' own ground, in the first corner, has no heath.
            var town = Math.Clamp((50 - Math.Max(x, y)) / 8, 0, 1) * 0.09f;
            var height = Perlin.At(x / 7 + 3, y / 7) * 0.7f + Perlin.At(x / 3, y / 3 + 9) * 0.3f - town;
            land[i] = height < 0.5f ? 0 : height < 0.68f ? 1 : 2;
        }
        // No heath next to a meadow.
        for (var i = 0; i < land.Length; i++)
            if (land[i] == 2 && Around(i, side, side, 1, 2).Any(near => land[near] == 0)) land[i] = 1;
        var picture = new SKBitmap(side, side);
        picture.Pixels = [.. land.Select(kind => new SKColor((byte)(kind * 100), 0, 0))];
        return picture;
    }
}
