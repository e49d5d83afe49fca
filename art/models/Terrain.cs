namespace Ostrevalde.Art;

/// <summary>
/// The ground of the maps. The four digits of a tile's id say what grows at its corners: 1 meadow, 2 woodland, 3 heath.
/// </summary>
public static class Terrain
{
    static readonly SKColor[] colours = [Dye.Grass, Dye.GrassDark, Dye.Sand.Mix(Dye.GrassDark, 0.45f), Dye.Stone];
    static readonly Dictionary<string, Mesh> tiles = [];

    static readonly Dictionary<string, Func<Model>> decals = new()
    {
        ["decal_11"] = () => Flowers(Dye.Plaster), ["decal_12"] = () => Flowers(Dye.Gold),
        ["decal_13"] = () => new Model().Add(Nature.Bush(Dye.Leaf), 0.2f)
            .Add(Nature.Bush(Dye.Leaf), -1.1f, 0, 0.9f, 100, 0.7f).Add(Flowers(Dye.Plaster), 0.5f, 0, 0.5f),
        ["decal_21"] = () =>
            new Model().Add(Nature.Pine(), -0.9f, 0, 0.4f).Add(Nature.Pine(), 0.6f, 0, 1.5f, 40, 0.8f)
            .Add(Nature.Bush(Dye.Leaf), 1.4f, 0, -0.6f),
        ["decal_22"] = () => new Model().Add(Nature.Oak(Dye.Leaf), 1.1f, 0, 0.2f).Add(Nature.Pine(), -1.3f, 0, -1, 40)
            .Add(Nature.Pine(), -0.7f, 0, 1.3f, 10, 1.2f).Add(Nature.Bush(Dye.Leaf), 0.2f, 0, -1.9f),
        ["decal_23"] = () =>
            new Model().Add(Nature.Pine(), -1.6f, 0, 0.9f).Add(Nature.Pine(), 1.2f, 0, 1.3f, 50, 1.25f)
            .Add(Nature.Pine(), 0.2f, 0, -1.4f, 20, 1.1f)
            .Add(Nature.Pine(), -1.9f, 0, -1.5f, 70, 0.8f).Add(Nature.Oak(Dye.Leaf), 2.5f, 0, -1.1f, 0, 0.9f),
        ["decal_31"] = () => new Model().Add(Nature.Rock(), scale: 0.5f).Add(Nature.Bush(Dye.Leaf), 1.5f, 0, 0.7f, 0, 0.6f),
        ["decal_32"] = () => new Model().Add(Nature.Rock(), -0.8f, 0, 0.3f, 30, 0.8f).Add(Nature.Stump(), 1.3f, 0, -0.5f),
        ["decal_33"] = () => new Model().Add(Nature.Rock(), 0, 0, 0, 70, 1.2f).Add(Nature.Pine(), 2, 0, 1.1f, 0, 0.8f),
        ["decal_unique_11"] = () =>
            new Model().Add(Nature.Oak(Dye.Autumn), scale: 1.2f).Add(Nature.Bush(Dye.Leaf), 1.7f, 0, 1),
        ["decal_unique_12"] = () => new Model().Add(Nature.Rock(), 0, 0, 0, 110).Add(Nature.Oak(Dye.Leaf), -2, 0, -0.8f),
        ["decal_unique_21"] = () => new Model().Add(Nature.Oak(Dye.Autumn), -0.9f, 0, 0.5f, 0, 1.3f)
            .Add(Nature.Pine(), 1.5f, 0, -0.4f, 0, 1.1f).Add(Nature.Pine(), 0.2f, 0, -1.8f),
        ["decal_unique_22"] = StandingStones,
        ["decal_unique_31"] = () =>
            new Model().Add(Nature.Rock(), -1.1f, 0, 0.4f, 0, 1.4f).Add(Nature.Rock(), 1.5f, 0, -0.6f, 200),
        ["decal_unique_32"] = StandingStones,
    };

    /// <summary>What lies or grows in the middle of a tile; none for ids without a model.</summary>
    public static Model? Decal(string id) => decals.GetValueOrDefault(id)?.Invoke();

    /// <summary>A flat plate around the middle, one metre wide: for roads and patches of grass.</summary>
    public static Mesh Plate(SKColor colour, int sides = 4)
    {
        var radius = sides == 4 ? MathF.Sqrt(0.5f) : 0.5f;
        var corners = Enumerable.Range(0, sides).Select(i => MathF.SinCos((i + 0.5f) * MathF.Tau / sides))
            .Select(at => new Vector2(at.Cos, at.Sin) * radius)
            .ToArray();
        return new([.. corners.Select(at => Corner(at, 0, colour))], [.. Fan(0, sides)]);
    }

    /// <summary>
    /// A flat square, one metre wide. Where its corners differ, the border cuts it in straight lines that go on in the
    /// next tile.
    /// </summary>
    public static Mesh? Tile(string id)
    {
        if (tiles.TryGetValue(id, out var tile)) return tile;
        if (id is not ['t', 'i', 'l', 'e', '_', .. { Length: 4 } digits]
            || !digits.All(digit => digit is > '0' and <= '4')) return null;
        return tiles[id] = Make([.. digits.Select(digit => digit - '1')]);
    }

    static Mesh Make(int[] kinds)
    {
        // Counter-clockwise seen from above, beginning at the cell's own corner.
        (Vector2 At, int Kind)[] corners =
            [(new(-0.5f, -0.5f), kinds[0]), (new(0.5f, -0.5f), kinds[1]), (new(0.5f, 0.5f), kinds[3]),
            (new(-0.5f, 0.5f), kinds[2])];
        var low = kinds.Min();
        var (vertices, indices) = (new List<Vertex>(), new List<uint>());
        var isBridge = corners[0].Kind == corners[2].Kind && corners[1].Kind == corners[3].Kind
            && corners[0].Kind != corners[1].Kind;
        foreach (var kind in kinds.Distinct().Order())
        {
            // The lower kind fills the square, the higher one lies on it.
            if (kind == low) Add([.. corners.Select(corner => corner.At)], kind);
            else if (isBridge)
                foreach (var i in Enumerable.Range(0, 4).Where(i => corners[i].Kind == kind))
                    Add(Bend([(corners[i].At, false), Between(i), Between(i - 1)]), kind);
            else Add(Bend([.. Enumerable.Range(0, 4).SelectMany(i => Outline(i, kind))]), kind);
        }
        return new([.. vertices], [.. indices]);

        (Vector2 At, bool IsBorder) Between(int i) => ((corners[(i + 4) % 4].At + corners[(i + 5) % 4].At) / 2, true);

        IEnumerable<(Vector2, bool)> Outline(int i, int kind)
        {
            if (corners[i].Kind >= kind) yield return (corners[i].At, false);
            if (corners[i].Kind >= kind != corners[(i + 1) % 4].Kind >= kind) yield return Between(i);
        }

        void Add(Vector2[] outline, int kind)
        {
            indices.AddRange(Fan((uint)vertices.Count, outline.Length));
            vertices.AddRange(outline.Select(at => Corner(at, (kind - low) * 0.002f, colours[kind])));
        }
    }

    // Borders bulge a little inside of a tile, or a map would look drawn with a ruler.
    static Vector2[] Bend((Vector2 At, bool IsBorder)[] outline)
    {
        var (middle, bent) =
            (outline.Aggregate(Vector2.Zero, (sum, point) => sum + point.At) / outline.Length, new List<Vector2>());
        for (var i = 0; i < outline.Length; i++)
        {
            var ((at, isBorder), next) = (outline[i], outline[(i + 1) % outline.Length]);
            bent.Add(at);
            if (isBorder && next.IsBorder)
                bent.Add((at + next.At) / 2 + Vector2.Normalize((at + next.At) / 2 - middle) * 0.13f);
        }
        return [.. bent];
    }

    // A model's front looks towards +z, a cell's second axis away from the viewer.
    static Vertex Corner(Vector2 at, float height, SKColor colour) =>
        new(new(at.X, height, -at.Y), Vector3.UnitY, Vertex.Pack(colour));

    static IEnumerable<uint> Fan(uint first, int corners) =>
        Enumerable.Range(2, corners - 2).SelectMany(i => new[] { first, first + (uint)i - 1, first + (uint)i });

    static Model Flowers(SKColor colour)
    {
        var flowers = new Model();
        foreach (var (x, z) in new[] { (-0.9f, 0.4f), (0.3f, -0.8f), (0.8f, 0.7f), (-0.2f, 1.1f), (-0.7f, -0.9f) })
            flowers.Ball(x, 0.02f, z, 0.26f, 0.26f, 0.26f, colour);
        return flowers;
    }

    static Model StandingStones()
    {
        var stones = new Model();
        for (var i = 0; i < 5; i++)
            stones.Box(MathF.Sin(i * 1.26f) * 1.7f, 0, MathF.Cos(i * 1.26f) * 1.7f, 0.6f, 1.4f + i % 3 * 0.4f, 0.4f,
                Dye.Stone.Shade(i % 2 * 0.08f), 0.8f,
                i * 72, i % 2 * 6);
        return stones;
    }
}
