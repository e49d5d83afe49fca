namespace Ostrevalde.Art;

/// <summary>
/// The land of a chapter: a valley with a road from a friendly place at the left, over a river, to the enemy's seat at
/// the right.
/// </summary>
/// <param name="Ground">Banks, plain, hills and heights.</param>
/// <param name="Woods">What grows on the hills.</param>
/// <param name="Wayside">What stands beside the road, in turn.</param>
public sealed record Journey(SKColor[] Ground, SKColor Water, Light Light, Func<Model> Woods, Func<Model>[] Wayside,
    (string Id, int Level) Home, (string Id, int Level) Seat)
{
    public const int Stages = 8;

    /// <summary>Half the height of the picture, and how steeply one looks down on it.</summary>
    public const float Reach = 10.5f, Pitch = 40;
    const float HalfWidth = 28, Far = -30, Near = 14, Step = 2, StageGap = 4.7f;

    // The sun stands behind the viewer, so that those who look at him have faces.
    static readonly Light noon = Light.Day with { ToSun = Vector3.Normalize(new(-0.7f, 0.8f, -0.8f)) };
    static readonly Light night =
        noon with { Sun = new(0.42f, 0.4f, 0.56f), Sky = new(0.4f, 0.4f, 0.66f), Ground = new(0.34f, 0.3f, 0.5f) };
    static readonly Light evening = noon with { Sun = new(1.02f, 0.66f, 0.38f), Sky = new(0.5f, 0.42f, 0.5f) };

    /// <summary>In the order of the chapters.</summary>
    public static IReadOnlyList<Journey> All { get; } =
    [
        new([Dye.Sand, Dye.Grass, Dye.GrassDark, Dye.Stone], Dye.Water, noon, Nature.Pine,
            [Nature.Rock, () => Nature.Bush(Dye.Leaf), () => Nature.Oak(Dye.Autumn), Apples],
            ("building_town_human", 3), ("building_camp", 3)),
        new([Dye.Soil, Dye.Moss.Mix(Dye.GrassDark, 0.4f), Dye.Moss.Shade(-0.2f), Dye.Slate], Dye.Jade.Mix(Dye.Soil, 0.3f),
            noon, () => Nature.Oak(Dye.Moss), [Nature.Rock, () => Nature.Bush(Dye.Moss), Reeds,
                () => Nature.Bush(Dye.Wheat)],
            ("building_town_elf", 3), ("building_camp", 3)),
        new([Dye.Dark, Dye.Pine, Dye.Pine.Shade(-0.2f), Dye.Violet], Dye.Water.Mix(Dye.Dark, 0.5f), night, Nature.Pine,
            [Candle, Nature.Rock, () => Nature.Bush(Dye.Pine), Candle],
            ("building_town_elf", 4), ("building_town_orc", 4)),
        new([Dye.Stone, Dye.Snow, Dye.Iron, Dye.Snow], Dye.Silver.Mix(Dye.Water, 0.3f), noon, Nature.Pine,
            [Nature.Rock, Nature.Pine, Nature.Rock, () => Nature.Bush(Dye.Snow)],
            ("building_town_dwarf", 4), ("building_town_dwarf", 7)),
        new([Dye.Dark, Dye.Slate.Mix(Dye.Soil, 0.5f), Dye.Slate.Shade(-0.1f), Dye.Dark], Dye.Steel.Shade(-0.3f), evening,
            () => Nature.Oak(Dye.Rust), [Nature.Rock, () => Wares.Crate(Dye.Timber), Wares.Barrel, Wares.Logs],
            ("building_town_orc", 4), ("building_town_orc", 8)),
        new([Dye.Dark, Dye.Crypt, Dye.Slate, Dye.Dark], Dye.Violet.Mix(Dye.Dark, 0.6f), night,
            () => Nature.Oak(Dye.Crypt.Shade(-0.3f)), [Pillar, Nature.Rock, Candle, Pillar],
            ("building_town_human", 6), ("building_town_undead", 10)),
    ];

    /// <summary>Where a stage lies; the viewer is at +z.</summary>
    /// <param name="index">From 0.</param>
    public Vector3 PlaceOf(int index)
    {
        var (x, z) = ((index - (Stages - 1) / 2f) * StageGap, 2.4f + 2.7f * MathF.Sin(index * 2.2f + Home.Level));
        return new(x, Math.Max(HeightAt(x, z), 0), z);
    }

    public Model Make()
    {
        var land = new Model().Box(0, -0.75f, (Far + Near) / 2, 10, 0.3f, Near - Far + 8, Water);
        for (var x = -HalfWidth; x < HalfWidth; x += Step)
            for (var z = Far; z < Near; z += Step) Tile(land, x, z);
        Plant(land);
        Pave(land);
        return land.Add(Models.Find(Home.Id)!.Make(Home.Level), -20.5f, HeightAt(-20.5f, -5) - 0.1f, -5, 20, 0.75f)
            .Add(Models.Find(Seat.Id)!.Make(Seat.Level), 20, HeightAt(20, -6) - 0.1f, -6, -15, 0.95f);
    }

    /// <summary>Stepping stones from stage to stage, and a bridge between the two in the middle.</summary>
    void Pave(Model land)
    {
        for (var i = 0; i + 1 < Stages; i++)
        {
            var (from, to) = (PlaceOf(i), PlaceOf(i + 1));
            for (var step = 1; step < 8; step++)
            {
                var at = Vector3.Lerp(from, to, step / 8f);
                land.Round(at.X, Math.Max(HeightAt(at.X, at.Z), -0.1f) - 0.05f, at.Z, 0.36f, 0.16f,
                    Dye.Linen.Mix(Ground[1], 0.25f), 0.85f, 6, step * 31);
            }
        }
        var (start, end) = (PlaceOf(Stages / 2 - 1), PlaceOf(Stages / 2));
        var turn = -MathF.Atan2(end.Z - start.Z, end.X - start.X) * 180 / MathF.PI;
        land.Add(Wilds.Bridge(8), (start.X + end.X) / 2, 0, (start.Z + end.Z) / 2, turn, 0.55f);
    }

    void Tile(Model land, float x, float z)
    {
        Vector3 a = Corner(x, z + Step), b = Corner(x + Step, z + Step), c = Corner(x + Step, z), d = Corner(x, z);
        foreach (var face in new[] { new[] { a, b, c }, [a, c, d] })
        {
            var height = (face[0].Y + face[1].Y + face[2].Y) / 3;
            land.Cut(height < -0.25f ? Ground[0] : height > 3.4f ? Ground[2].Mix(Ground[3], 0.5f) : height > 1
                ? Ground[2] : Ground[1], [face]);
        }
    }

    // Uneven corners, or the land would look woven.
    static Vector3 Corner(float x, float z)
    {
        var (atX, atZ) = (x + 0.75f * MathF.Sin(x * 2.1f + z * 1.3f), z + 0.75f * MathF.Sin(x * 1.7f - z * 2.3f));
        return new(atX, HeightAt(atX, atZ), atZ);
    }

    static float River(float z) => MathF.Sin(z * 0.28f) * 1.2f;

    static float HeightAt(float x, float z)
    {
        var toRiver = MathF.Abs(x - River(z));
        // The valley widens towards the river.
        var hills = Math.Clamp((-z - 5) / 9, 0, 1) * Math.Clamp((toRiver - 1.5f) / 7, 0, 1);
        var land = hills * hills * (3 + 1.8f * MathF.Sin(x * 0.32f + 1) + MathF.Sin(x * 0.9f + z * 0.6f))
            + 0.1f * MathF.Sin(x * 1.1f + z) * MathF.Cos(z * 0.9f);
        var bed = Math.Clamp(2.2f - toRiver, 0, 1.4f) / 1.4f;
        return land * (1 - bed) - bed;
    }

    void Plant(Model land)
    {
        var random = new Random(5);
        for (var i = 0; i < 130; i++)
        {
            var x = random.NextSingle() * 54 - 27;
            var z = random.NextSingle() * 34 - 23;
            var size = 0.5f + random.NextSingle() * 0.35f;
            if (MathF.Abs(x - River(z)) < 3 || IsOnRoad(x, z) || (z > -2.5f && i % 3 != 0)) continue;
            land.Add(z < -9 ? Woods() : Wayside[i % Wayside.Length](), x, HeightAt(x, z) - 0.05f, z, i * 50, size);
        }
    }

    bool IsOnRoad(float x, float z) =>
        Enumerable.Range(0, Stages - 1).Any(i => Distance(new(x, z), PlaceOf(i), PlaceOf(i + 1)) < 2.4f);

    static float Distance(Vector2 point, Vector3 from, Vector3 to)
    {
        Vector2 start = new(from.X, from.Z), way = new Vector2(to.X, to.Z) - start;
        return Vector2.Distance(point,
            start + way * Math.Clamp(Vector2.Dot(point - start, way) / way.LengthSquared(), 0, 1));
    }

    static Model Apples()
    {
        var tree = Nature.Oak(Dye.Leaf);
        foreach (var (x, y, z) in new[] { (-0.7f, 2.4f, 1.2f), (0.4f, 3.1f, 1f), (0.9f, 2, 1.2f) })
            tree.Ball(x, y, z, 0.42f, 0.42f, 0.42f, Dye.Madder);
        return tree;
    }

    static Model Reeds()
    {
        var reeds = new Model();
        for (var i = 0; i < 6; i++) reeds.Round(MathF.Sin(i * 2.4f) * 0.8f, 0, MathF.Cos(i * 2.4f) * 0.8f, 0.08f,
            2.2f + i % 3 * 0.4f, i % 2 == 0 ? Dye.Wheat : Dye.Moss, 0.4f, 4, lean: i * 5 - 12);
        return reeds;
    }

    static Model Candle() =>
        new Model().Round(0, 0, 0, 0.1f, 2.4f, Dye.Bark, 1, 5).Round(0, 2.4f, 0, 0.34f, 0.7f, Dye.Lamp, 0.7f, 6,
            glows: true).Round(0, 3.1f, 0, 0.44f, 0.3f, Dye.Dark, 0, 6);

    static Model Pillar() =>
        new Model().Box(0, 0, 0, 1.6f, 0.4f, 1.6f, Dye.Crypt).Round(0, 0.4f, 0, 0.55f, 3, Dye.Crypt.Shade(0.15f), 0.9f,
            7).Box(0.2f, 3.4f, 0, 1.3f, 0.35f, 1.2f, Dye.Crypt, lean: 7);
}
