namespace Ostrevalde.Art;

/// <summary>Things that people carry, stack and own. The same models are the pictures of resources and items.</summary>
public static partial class Wares
{
    public static Model Coins(int sides = 10)
    {
        var m = new Model();
        foreach (var (x, z, count) in new[] { (-0.62f, -0.2f, 4), (0.62f, -0.25f, 3), (0, 0.62f, 2) })
            for (var i = 0; i < count; i++)
                m.Round(x + (i % 2) * 0.06f, i * 0.26f, z, 0.62f, 0.21f,
                    i % 2 == 0 ? Dye.Gold : Dye.Gold.Shade(0.2f), 0.93f, sides, i * 17);
        return m;
    }

    public static Model Logs()
    {
        var m = new Model();
        foreach (var (x, y) in new[] { (-0.55f, 0.5f), (0.55f, 0.5f), (0f, 1.42f) })
            Log(m, x, y, 0, 0.54f, 2.4f, hasRings: true);
        return m;
    }

    /// <summary>Lies along z; y is its middle.</summary>
    public static void Log(Model m, float x, float y, float z, float radius, float length, float turn = 0,
        bool hasRings = false)
    {
        var log = new Model().Round(0, 0, -length / 2, radius, length, Dye.Timber, 1, 6, 0, 0, 90);
        log.Round(0, 0, length / 2 - 0.01f, radius * 0.8f, 0.06f, Dye.Path.Shade(0.2f), 1, 6, 0, 0, 90);
        if (hasRings) log.Round(0, 0, length / 2 + 0.04f, radius * 0.37f, 0.04f, Dye.Bread, 1, 7, 0, 0, 90);
        m.Add(log, x, y, z, turn);
    }

    public static Model Stones() => new Model().Box(-0.62f, 0, 0, 1.15f, 0.85f, 1.2f, Dye.Stone, 0.9f, 4)
        .Box(0.64f, 0, 0.05f, 1.1f, 0.8f, 1.15f, Dye.Stone.Shade(-0.1f), 0.9f, -8)
        .Box(0.05f, 0.84f, 0, 1.2f, 0.82f, 1.1f, Dye.Stone.Shade(0.18f), 0.88f, 12);

    public static Model Bread() => new Model().Ball(-0.1f, 0, 0, 2.3f, 1.25f, 1.35f, Dye.Bread, 0.05f, 10, fine: true)
        .Box(-0.72f, 1, 0.1f, 0.18f, 0.2f, 0.8f, Dye.Plaster, 0.7f, 30, 14)
        .Box(-0.1f, 1.12f, 0.1f, 0.18f, 0.2f, 0.85f, Dye.Plaster, 0.7f, 30)
        .Box(0.5f, 1, 0.1f, 0.18f, 0.2f, 0.8f, Dye.Plaster, 0.7f, 30, -14)
        .Ball(0.95f, 0, 0.85f, 0.9f, 0.86f, 0.9f, Dye.Madder, 0.05f, fine: true)
        .Box(0.95f, 0.8f, 0.85f, 0.08f, 0.28f, 0.08f, Dye.Bark, 1, 0, 12)
        .Ball(1.1f, 0.93f, 0.85f, 0.36f, 0.12f, 0.2f, Dye.Leaf);

    /// <summary>Rock, broken open: the metal in it shines.</summary>
    public static Model Ore() => new Model().Ball(-0.45f, 0, -0.2f, 1.9f, 1.75f, 1.7f, Dye.Slate.Shade(0.3f), 0.4f, 20)
        .Ball(0.85f, 0, 0.45f, 1.25f, 1.05f, 1.2f, Dye.Slate.Shade(0.2f), 0.4f, 50)
        .Ball(-0.6f, 0.9f, 0.35f, 0.95f, 0.8f, 0.8f, Dye.Copper, 0.3f, 30)
        .Ball(0.1f, 0.2f, 0.75f, 0.75f, 0.7f, 0.5f, Dye.Copper, 0.3f)
        .Ball(0.95f, 0.55f, 0.75f, 0.65f, 0.6f, 0.6f, Dye.Copper.Shade(0.2f), 0.3f, 70);

    public static Model Moonstones() => new Model().Round(0, 0.02f, 0, 0.46f, 0.9f, Dye.Moonstone, 1.9f, 6)
        .Round(0, 0.92f, 0, 0.874f, 0.42f, Dye.MoonstoneLight, 0.55f, 6)
        .Round(0.95f, 0, 0.5f, 0.2f, 0.42f, Dye.Moonstone, 1.9f, 6)
        .Round(0.95f, 0.42f, 0.5f, 0.38f, 0.2f, Dye.MoonstoneLight, 0.55f, 6);

    public static Model Barrel() =>
        new Model().Round(0, 0, 0, 0.38f, 0.5f, Dye.Timber, 1.18f, 7).Round(0, 0.5f, 0, 0.45f, 0.5f, Dye.Timber, 0.85f, 7)
        .Round(0, 0.44f, 0, 0.47f, 0.12f, Dye.Iron, 1, 7).Round(0, 0.98f, 0, 0.32f, 0.05f, Dye.Bread, 1, 7);

    public static Model Crate(SKColor colour) =>
        new Model().Box(0, 0, 0, 0.9f, 0.8f, 0.9f, colour).Box(0, 0.08f, 0, 0.96f, 0.14f, 0.96f, colour.Shade(-0.25f))
        .Box(0, 0.6f, 0, 0.96f, 0.14f, 0.96f, colour.Shade(-0.25f));

    public static Model Chest(SKColor wood, SKColor metal, bool isOpen = false)
    {
        var m = new Model().Box(0, 0, 0, 1.8f, 0.9f, 1.2f, wood).Box(0, 0.8f, 0, 1.86f, 0.14f, 1.26f, metal);
        foreach (var x in new[] { -0.7f, 0.7f }) m.Box(x, 0, 0, 0.18f, 0.95f, 1.27f, metal);
        if (isOpen) m.Box(0, 0.9f, 0, 1.6f, 0.18f, 1, Dye.Gold, 0.8f)
            .Box(0, 0.9f, -0.75f, 1.8f, 1.1f, 0.3f, wood, 0.9f, 0, 0, -18);
        else m.Gable(0, 0.94f, 0, 1.8f, 0.55f, 1.2f, wood.Shade(0.08f))
            .Box(0, 0.6f, 0.62f, 0.34f, 0.42f, 0.12f, metal.Shade(0.2f));
        return m;
    }

    public static Model Sack(SKColor colour) => new Model().Ball(0, -0.08f, 0, 1.3f, 1.15f, 1.15f, colour, 0.1f)
        .Round(0, 0.92f, 0, 0.26f, 0.12f, Dye.Timber, 1, 7).Round(0, 1.02f, 0, 0.2f, 0.3f, colour.Shade(-0.08f), 1.7f, 7);

    public static Model Cart()
    {
        var m = new Model().Box(0, 0.85f, 0, 2, 0.16f, 2.8f, Dye.Timber);
        foreach (var x in new[] { -0.95f, 0.95f }) m.Box(x, 0.95f, 0, 0.12f, 0.62f, 2.8f, Dye.Timber.Shade(0.12f));
        foreach (var z in new[] { -1.36f, 1.36f }) m.Box(0, 0.95f, z, 2, 0.52f, 0.12f, Dye.Timber.Shade(0.06f));
        foreach (var x in new[] { -1, 1 }) Wheel(m, x * 1.1f, 0.72f, 0, 0.72f, x * 90);
        foreach (var x in new[] { -0.5f, 0.5f }) m.Box(x, 0.86f, 2.3f, 0.12f, 0.12f, 2, Dye.Timber);
        return m;
    }

    /// <summary>Stands upright, its axle along x.</summary>
    public static void Wheel(Model m, float x, float y, float z, float radius, float lean)
    {
        var way = MathF.Sign(lean);
        m.Round(x, y, z, radius, 0.18f, Dye.Bark, 1, 8, 0, lean)
            .Round(x + way * 0.04f, y, z, radius * 0.72f, 0.18f, Dye.Timber.Shade(0.25f), 1, 8, 0, lean);
        m.Round(x + way * 0.1f, y, z, radius * 0.22f, 0.2f, Dye.Iron, 1, 6, 0, lean);
    }
}
