namespace Ostrevalde.Art;

/// <summary>What stands on the fields of the kingdom map. A plot is 8 x 8.</summary>
static class Landmarks
{
    /// <summary>
    /// A whole town, seen from far away: a keep in a ring of walls that gets towers, and houses that gather before it.
    /// </summary>
    public static Model Town(Race race, int level)
    {
        var site = new Site(race);
        var s = site.Style;
        var tall = 1.1f + level * 0.08f;
        site.Round(0, 0, 0, 4, 0.16f, Dye.Path, 0.97f, 10);
        site.House(0, 0.1f, -0.5f, 2.4f + level * 0.06f, 1.7f + level * 0.12f, 2);
        for (var i = 0; i < 8; i++)
        {
            // The side towards the viewer stays open for the gate.
            if (i == 4) continue;
            var angle = i * MathF.Tau / 8 + MathF.PI;
            site.Box(MathF.Sin(angle) * 3.1f, 0.1f, MathF.Cos(angle) * 3.1f, 2.66f, tall, 0.42f, s.Wall.Mix(s.Base, 0.5f),
                1, angle * 180 / MathF.PI);
            site.Box(MathF.Sin(angle) * 3.1f, 0.1f + tall, MathF.Cos(angle) * 3.1f, 2.7f, 0.2f, 0.6f, s.Base, 1,
                angle * 180 / MathF.PI);
        }
        for (var i = 0; i < 8; i++)
        {
            var angle = (i + 0.5f) * MathF.Tau / 8;
            var isGate = i is 0 or 7;
            if (isGate || level >= 3 && i % 2 == 1 || level >= 6)
                site.Turret(MathF.Sin(angle) * 3.3f, 0.1f, MathF.Cos(angle) * 3.3f, isGate ? 0.46f : 0.4f,
                    tall + (isGate ? 0.5f : 0.25f), hasFlag: isGate && level >= 5);
        }
        if (level >= 2) site.House(-1.5f, 0.1f, 1.5f, 0.9f, 0.6f, 0.8f);
        if (level >= 4) site.Turret(1.3f, 0.1f, -1.2f, 0.55f, 2.6f + level * 0.12f, hasFlag: true);
        if (level >= 7) site.Turret(-1.4f, 0.1f, -1.2f, 0.6f, 3 + level * 0.12f, hasFlag: true);
        return site;
    }

    /// <summary>Tents around a fire, where an army rests on a field that nobody owns.</summary>
    public static Model Camp(int level)
    {
        var m = new Model().Round(0, 0, 0, 3.4f, 0.1f, Dye.Path, 0.97f, 9);
        for (var i = 0; i < 3 + Math.Min(level, 3); i++)
        {
            var angle = i * MathF.Tau / (3 + Math.Min(level, 3)) + 0.5f;
            var cloth = i % 2 == 0 ? Dye.Linen : Dye.Madder;
            var tent = new Model().Gable(0, 0, 0, 1.9f, 1.35f, 1.7f, cloth, 0.9f)
                .Box(0.97f, 0, 0, 0.06f, 0.9f, 0.6f, Dye.Dark, 0.4f)
                .Round(-0.85f, 1.25f, 0, 0.04f, 0.4f, Dye.Timber, 1, 4)
                .Round(0.85f, 1.25f, 0, 0.04f, 0.4f, Dye.Timber, 1, 4);
            m.Add(tent, MathF.Sin(angle) * 2.2f, 0.08f, MathF.Cos(angle) * 2.2f, angle * 180 / MathF.PI + 90);
        }
        return Fire(m, 0, 0.1f, 0).Round(0.9f, 0.1f, 0.9f, 0.06f, 3, Dye.Timber, 1, 5)
            .Box(1.5f, 2.3f, 0.9f, 1.15f, 0.7f, 0.06f, Dye.Madder, sway: 0.14f);
    }

    static Model Fire(Model m, float x, float y, float z)
    {
        for (var i = 0; i < 3; i++) m.Box(x, y, z, 0.16f, 0.16f, 1, Dye.Bark, 1, i * 60);
        return m.Ball(x, y + 0.05f, z, 0.6f, 0.9f, 0.6f, Dye.Ember, 0.5f, glows: true);
    }

    /// <summary>Fruit trees that nobody has picked.</summary>
    public static Model Orchard(int level)
    {
        var m = Meadow(Dye.Grass);
        foreach (var (x, z, size) in Spots(2 + level))
        {
            m.Add(Nature.Oak(Dye.Leaf), x, 0.1f, z, x * 70, size * 0.62f);
            foreach (var (dx, dy, dz) in new[] { (-0.7f, 1.6f, 0.75f), (0.3f, 2, 0.85f), (0.85f, 1.5f, 0.6f),
                (-0.1f, 1.1f, 0.9f) })
                m.Ball(x + dx * size * 0.62f, 0.1f + dy * size * 0.62f, z + dz * size * 0.75f, 0.26f, 0.26f, 0.26f,
                    Dye.Madder);
        }
        return m.Add(Basket(Dye.Madder), 0.3f, 0.1f, 2.6f).Add(Basket(Dye.Wheat), -1, 0.1f, 2.8f, 40);
    }

    /// <summary>Trees that a storm has felled.</summary>
    public static Model Windfall(int level)
    {
        var m = Meadow(Dye.GrassDark);
        for (var i = 0; i < 2 + level; i++)
            Wares.Log(m, -2 + i % 4 * 1.15f, 0.42f + i / 4 * 0.62f, 0.3f + i % 2 * 0.5f, 0.34f, 3.4f, -14 + i % 4 * 9);
        foreach (var (x, z) in new[] { (-2.8f, 2.2f), (2.7f, 2), (2.5f, -2.2f) }) m.Add(Nature.Stump(), x, 0.1f, z, 0, 0.9f);
        return m.Add(Nature.Pine(), -2.4f, 0.1f, -2.4f, 0, 0.8f).Add(Nature.Pine(), 0.6f, 0.1f, -2.9f, 40, 0.7f);
    }

    public static Model OldQuarry(int level)
    {
        var m = Meadow(Dye.Path).Box(0, 0.1f, -2.3f, 5.4f, 1.6f + level * 0.2f, 1.3f, Dye.Stone.Shade(-0.08f), 0.92f)
            .Box(-1.9f, 0.1f, -1.2f, 1.6f, 1.2f + level * 0.1f, 1.4f, Dye.Stone, 0.94f)
            .Box(0.9f, 0.1f, -1.4f, 2.6f, 0.8f, 0.9f, Dye.Stone.Shade(0.08f), 0.96f);
        for (var i = 0; i < 3 + level; i++)
            m.Box(-1.7f + i % 4 * 1.15f, 0.1f + i / 4 * 0.75f, 1.3f + i % 2 * 0.5f, 1, 0.75f, 0.9f,
                Dye.Stone.Shade(0.05f + i % 3 * 0.08f), 0.95f, i * 9);
        return m.Ball(1.9f, 1.6f + level * 0.2f, -2.4f, 1.3f, 0.5f, 1, Dye.Leaf, 0.3f);
    }

    public static Model OpenVein(int level)
    {
        var m = Meadow(Dye.Soil.Mix(Dye.Path, 0.4f))
            .Round(0, 0, -0.9f, 2.6f, 1.5f + level * 0.2f, Dye.Slate.Shade(0.12f), 0.72f, 7, 12)
            .Round(0.1f, 1.4f + level * 0.2f, -0.9f, 1.85f, 1.1f, Dye.Slate.Shade(0.2f), 0.5f, 7, 34);
        for (var i = 0; i < 4 + level; i++)
        {
            var angle = -1.4f + i * 2.9f / (3 + level);
            var high = i % 2;
            m.Ball(MathF.Sin(angle) * (2.2f - high * 0.75f), 0.3f + high * 1.25f,
                -0.9f + MathF.Cos(angle) * (2.2f - high * 0.75f), 0.85f, 0.8f, 0.7f,
                Dye.Copper.Shade(high * 0.15f), 0.3f, i * 50);
        }
        return m.Add(Wares.Ore(), -2, 0.1f, 2.2f, 0, 0.6f).Add(Wares.Ore(), 1.9f, 0.1f, 2.4f, 80, 0.5f);
    }

    /// <summary>What the last toll keeper left behind: his chest, his bar and his coins.</summary>
    public static Model TollChest(int level)
    {
        var m = Meadow(Dye.Sand)
            .Add(Wares.Chest(Dye.Timber, Dye.Gold, isOpen: true), 0, 0.1f, -0.2f, 0, 1.5f + level * 0.08f);
        for (var i = 0; i < level; i++)
            m.Add(Wares.Coins(6), new[] { -2.1f, 2.2f, -0.9f, 1.4f, 2.9f }[i], 0.1f,
                new[] { 1.3f, 1.1f, 2.6f, 2.7f, -0.9f }[i], i * 50, 0.8f);
        m.Box(-2.6f, 0.1f, -1.8f, 0.3f, 1.7f, 0.3f, Dye.Timber);
        for (var i = 0; i < 5; i++)
            m.Box(-2.2f + i * 0.85f, 1.35f + i * 0.32f, -1.8f, 0.88f, 0.22f, 0.18f,
                i % 2 == 0 ? Dye.Madder : Dye.Linen, 1, 0, -69 + 48);
        return m;
    }

    /// <summary>Stands in for a building that has no model.</summary>
    public static Model Workshop()
    {
        var site = new Site(Race.Human);
        site.Plot(8, 8, Dye.Path);
        site.House(-0.5f, 0.2f, -1.4f, 4.4f, 2, 3);
        site.Add(Wares.Crate(Dye.Bread), 2.4f, 0.2f, 1.4f).Add(Wares.Barrel(), 1.2f, 0.2f, 2)
            .Add(Wares.Crate(Dye.Timber), -2.4f, 0.2f, 2, 20);
        return site;
    }

    /// <summary>Poles and planks around a building while people work on it.</summary>
    public static Model Scaffold(float plot)
    {
        var m = new Model();
        var half = plot * 0.42f;
        foreach (var side in new[] { -1, 1 })
        {
            for (var i = -1; i <= 1; i++)
                m.Box(side * half, 0, i * half, 0.16f, 4.4f, 0.16f, Dye.Bread)
                    .Box(i * half, 0, side * half, 0.16f, 4.4f, 0.16f, Dye.Bread);
            foreach (var y in new[] { 1.5f, 3.2f })
                m.Box(side * half, y, 0, 0.75f, 0.12f, half * 2.1f, Dye.Timber)
                    .Box(0, y, side * half, half * 2.1f, 0.12f, 0.75f, Dye.Timber);
        }
        return m.Box(half * 0.5f, 0, half + 0.35f, 0.1f, 3.6f, 0.1f, Dye.Timber, 1, 0, 0, -8)
            .Box(half * 0.5f + 0.5f, 0, half + 0.35f, 0.1f, 3.6f, 0.1f, Dye.Timber, 1, 0, 0, -8)
            .Add(Wares.Crate(Dye.Bread), -half * 0.5f, 1.6f, half, 20, 0.6f).Add(Wares.Barrel(), half, 3.3f, 0.5f, 0, 0.6f);
    }

    static Model Meadow(SKColor colour) => new Model().Round(0, 0, 0, 3.8f, 0.12f, colour, 0.97f, 10);

    static Model Basket(SKColor fruit) =>
        new Model().Round(0, 0, 0, 0.42f, 0.45f, Dye.Bread, 1.25f, 8).Ball(-0.1f, 0.3f, 0.1f, 0.45f, 0.4f, 0.45f, fruit)
        .Ball(0.18f, 0.3f, -0.1f, 0.4f, 0.38f, 0.4f, fruit.Shade(0.12f));

    static IEnumerable<(float X, float Z, float Size)> Spots(int count) =>
        new[] { (-1.7f, -1.4f, 1.1f), (1.5f, -1.8f, 1), (0.2f, 0.4f, 1.15f), (-2.3f, 0.9f, 0.9f), (2.4f, 0.5f, 0.95f),
            (0.1f, -2.9f, 0.8f),
            (-0.9f, 2, 0.8f) }.Take(count);
}
