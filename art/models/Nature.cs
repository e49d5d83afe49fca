namespace Ostrevalde.Art;

/// <summary>Trees, stones and flowers.</summary>
public static class Nature
{
    public static Model Pine() => new Model().Round(0, 0, 0, 0.28f, 1, Dye.Bark, 0.8f, 6)
        .Round(0, 0.8f, 0, 1.35f, 1.9f, Dye.Pine.Shade(-0.06f), 0.25f, 7).Round(0, 2, 0, 1.1f, 1.7f, Dye.Pine, 0.22f, 7, 20)
        .Round(0, 3.1f, 0, 0.8f, 1.8f, Dye.Pine.Shade(0.08f), 0, 7, 40);

    public static Model Oak(SKColor leaves) => new Model().Round(0, 0, 0, 0.36f, 1.8f, Dye.Bark, 0.7f, 6)
        .Ball(0, 1.4f, 0, 2.7f, 2.5f, 2.6f, leaves, 0.1f, fine: true)
        .Ball(1, 1.3f, 0.5f, 1.6f, 1.4f, 1.5f, leaves.Shade(0.08f), 0.1f)
        .Ball(-1, 1.5f, 0.5f, 1.5f, 1.4f, 1.5f, leaves.Shade(-0.05f), 0.1f);

    /// <summary>For woods that are seen from far above: hundreds of them stand in one picture.</summary>
    public static Model SmallPine() => new Model().Round(0, 0, 0, 0.28f, 0.9f, Dye.Bark, 0.8f, 3)
        .Round(0, 0.8f, 0, 1.35f, 2.4f, Dye.Pine.Shade(-0.05f), 0.1f, 6)
        .Round(0, 2.3f, 0, 0.95f, 2.5f, Dye.Pine.Shade(0.05f), 0, 6, 30);

    public static Model SmallOak(SKColor leaves) => new Model().Round(0, 0, 0, 0.36f, 1.7f, Dye.Bark, 0.7f, 3)
        .Round(0, 1.3f, 0, 0.95f, 1, leaves.Shade(-0.06f), 1.45f, 7)
        .Round(0, 2.3f, 0, 1.38f, 1.5f, leaves.Shade(0.05f), 0.4f, 7);

    public static Model Rock() => new Model().Ball(0, -0.5f, 0, 2.8f, 2.4f, 2.3f, Dye.Stone, 0.5f)
        .Ball(1.4f, -0.3f, 0.7f, 1.4f, 1.2f, 1.3f, Dye.Stone.Shade(0.08f), 0.5f)
        .Ball(-1.3f, -0.25f, 0.9f, 0.9f, 0.8f, 0.9f, Dye.Stone.Shade(-0.08f), 0.5f)
        .Ball(-0.6f, 1.35f, 0, 1.2f, 0.5f, 1, Dye.Leaf, 0.3f);

    public static Model Bush(SKColor leaves) => new Model().Ball(0, -0.2f, 0, 1.3f, 1.1f, 1.2f, leaves, 0.15f)
        .Ball(0.55f, -0.15f, 0.2f, 0.9f, 0.8f, 0.9f, leaves.Shade(0.1f), 0.15f);

    /// <summary>A few trees that stand close together, each time in another way.</summary>
    public static Model Grove(int kind)
    {
        var random = new Random(kind);
        var grove = new Model();
        Model[] trees = [Pine(), Pine(), Pine(), Pine(), kind % 3 == 0
            ? Oak(Dye.Autumn) : Pine(), Oak(Dye.Leaf), kind % 2 == 0 ? Rock() : Oak(Dye.Leaf), Bush(Dye.Leaf)];
        // Golden steps around the middle leave no two trees in one place.
        for (var i = 0; i < trees.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + kind);
            var far = 1.75f * MathF.Sqrt(i + 0.4f);
            grove.Add(trees[random.Next(trees.Length)], sin * far, 0, cos * far, random.Next(360),
                0.85f + random.NextSingle() * 0.5f);
        }
        return grove;
    }

    /// <summary>What people let grow between their houses: fruit trees, bushes and
    /// flowers, in one place around a pond.</summary>
    public static Model Garden(int kind)
    {
        var garden = new Model();
        if (kind == 0) garden.Patch(0.3f, 0.03f, 0, 2.5f, Dye.Sand, 9).Patch(0.3f, 0.05f, 0, 2.1f, Dye.Water, 9);
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 0.9f + kind);
            var plant = i % 3 != 0 ? Bush(Dye.Leaf) : Oak(kind % 4 == 1 && i == 0 ? Dye.Autumn : Dye.Leaf);
            garden.Add(plant, sin * (2.6f + i % 2 * 0.5f), 0, cos * (2.6f + i % 2 * 0.5f), i * 70,
                0.6f + (i + kind) % 4 * 0.12f);
        }
        return garden;
    }

    public static Model Stump() =>
        new Model().Round(0, 0, 0, 0.42f, 0.5f, Dye.Bark, 0.85f, 7)
        .Round(0, 0.5f, 0, 0.32f, 0.04f, Dye.Path.Shade(0.2f), 1, 7);
}
