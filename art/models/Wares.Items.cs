namespace Ostrevalde.Art;

// Things that lie in the backpack.
public static partial class Wares
{
    /// <summary>Sand runs from the upper glass into the lower one.</summary>
    public static Model Hourglass(SKColor sand, SKColor frame, float filled = 0.6f)
    {
        var m = new Model().Round(0, 0, 0, 0.95f, 0.22f, frame, 1, 8).Round(0, 2.5f, 0, 0.95f, 0.22f, frame, 1, 8);
        foreach (var (x, z) in new[] { (-0.7f, 0.3f), (0.7f, 0.3f), (0, -0.75f) })
            m.Round(x, 0.2f, z, 0.09f, 2.3f, frame.Shade(-0.15f), 1, 5);
        m.Round(0, 0.22f, 0, 0.62f, 0.55f, sand, 0.75f, 8)
            .Round(0, 0.77f, 0, 0.46f, 0.5f, Dye.Silver.Shade(0.35f), 0.24f, 8);
        return m.Round(0, 1.27f, 0, 0.11f, 0.35f + filled * 0.3f, sand, 4, 8)
            .Round(0, 1.62f + filled * 0.3f, 0, 0.46f, 0.88f - filled * 0.3f, Dye.Silver.Shade(0.35f), 1.3f, 8);
    }

    public static Model Book(SKColor cover, SKColor metal) => new Model().Box(0, 0, 0, 1.7f, 0.2f, 2.2f, cover)
        .Box(0.06f, 0.18f, 0, 1.52f, 0.5f, 2.05f, Dye.Linen).Box(0, 0.66f, 0, 1.7f, 0.2f, 2.2f, cover)
        .Box(-0.83f, 0.04f, 0, 0.16f, 0.78f, 2.2f, cover.Shade(-0.15f)).Box(0, 0.84f, 0, 0.6f, 0.08f, 0.6f, metal, 0.9f, 45)
        .Box(0.8f, 0.28f, 0, 0.12f, 0.36f, 0.5f, metal);

    public static Model Scroll(SKColor ribbon) => new Model().Round(-1.2f, 0.42f, 0, 0.4f, 2.4f, Dye.Linen, 1, 8, 0, 90)
        .Round(-1.26f, 0.42f, 0, 0.25f, 0.12f, Dye.Bread, 1, 6, 0, 90)
        .Round(1.16f, 0.42f, 0, 0.25f, 0.12f, Dye.Bread, 1, 6, 0, 90)
        .Round(-0.22f, 0.42f, 0, 0.45f, 0.44f, ribbon, 1, 8, 0, 90)
        .Round(0, 0.3f, 0.42f, 0.3f, 0.14f, ribbon.Shade(-0.15f), 0.9f, 8, 0, 0, 80);

    /// <summary>A sheet with a seal, and a quill across it.</summary>
    public static Model Paper(SKColor seal, bool hasQuill)
    {
        var m = new Model().Box(0, 0, 0, 1.8f, 0.08f, 2.3f, Dye.Linen, 1, 12);
        for (var i = 0; i < 4; i++) m.Box(0, 0.08f, -0.75f + i * 0.36f, 1.2f, 0.03f, 0.1f, Dye.Timber, 1, 12);
        m.Round(0.35f, 0.08f, 0.75f, 0.34f, 0.14f, seal, 0.9f, 8);
        return hasQuill ? m.Box(-0.5f, 0.14f, 0.2f, 0.12f, 2.5f, 0.34f, Dye.Linen.Shade(0.4f), 0.5f, 0, 36)
            .Box(-0.55f, 0.1f, 0.2f, 0.08f, 0.5f, 0.08f, Dye.Dark, 1, 0, 36) : m;
    }

    public static Model Hammer(SKColor head) => new Model().Box(-0.9f, 0.2f, 0, 0.3f, 2.6f, 0.3f, Dye.Timber, 1, 0, 42)
        .Box(0.68f, 1.62f, 0, 1.7f, 0.85f, 0.85f, head, 1, 0, 42)
        .Box(0.35f, 1.3f, 0, 0.2f, 0.95f, 0.95f, head.Shade(-0.2f), 1, 0, 42);

    public static Model Horn(SKColor band) => new Model().Round(-1.2f, 0.9f, 0, 0.16f, 0.8f, Dye.Bone, 1.6f, 7, 0, 112)
        .Round(-0.5f, 0.62f, 0, 0.26f, 0.9f, Dye.Bone, 1.5f, 7, 0, 84)
        .Round(0.38f, 0.72f, 0, 0.4f, 0.9f, Dye.Bone.Shade(0.1f), 1.45f, 8, 0, 56)
        .Round(1.02f, 1.16f, 0, 0.62f, 0.16f, band, 1.05f, 8, 0, 56)
        .Round(-0.55f, 0.62f, 0, 0.3f, 0.18f, band, 1.05f, 7, 0, 84)
        .Round(-1.36f, 0.98f, 0, 0.2f, 0.16f, band, 0.8f, 6, 0, 112);

    public static Model Drum() =>
        new Model().Round(0, 0, 0, 1.05f, 1.15f, Dye.Madder, 1, 10).Round(0, 1.15f, 0, 1.08f, 0.14f, Dye.Linen, 0.96f, 10)
        .Round(0, 0, 0, 1.12f, 0.16f, Dye.Gold, 1, 10).Round(0, 1, 0, 1.12f, 0.16f, Dye.Gold, 1, 10)
        .Round(-0.3f, 1.34f, 0.2f, 0.07f, 1.7f, Dye.Timber, 1, 5, 0, 62, 20)
        .Ball(-0.45f, 1.2f, 0.2f, 0.3f, 0.3f, 0.3f, Dye.Bread)
        .Round(0.1f, 1.4f, -0.2f, 0.07f, 1.7f, Dye.Timber, 1, 5, 0, 40, -30)
        .Ball(0, 1.3f, -0.15f, 0.3f, 0.3f, 0.3f, Dye.Bread);

    public static Model WardLantern() =>
        new Model().Round(0, 0, 0, 0.8f, 0.3f, Dye.Iron, 0.9f, 6)
        .Round(0, 0.3f, 0, 0.5f, 1.2f, Dye.Lamp, 1, 6, glows: true)
        .Round(0, 1.5f, 0, 0.85f, 0.7f, Dye.Iron, 0.2f, 6)
        .Box(-0.52f, 0.3f, 0.3f, 0.1f, 1.25f, 0.1f, Dye.Iron.Shade(-0.2f))
        .Box(0.52f, 0.3f, 0.3f, 0.1f, 1.25f, 0.1f, Dye.Iron.Shade(-0.2f))
        .Box(0, 0.3f, 0.6f, 0.1f, 1.25f, 0.1f, Dye.Iron.Shade(-0.2f))
        .Round(0, 2.15f, 0, 0.28f, 0.1f, Dye.Gold, 1, 8, 0, 0, 90);

    /// <summary>White flags end a fight, for a while.</summary>
    public static Model Truce(int flags)
    {
        var m = new Model().Round(0, 0, 0, 0.7f, 0.4f, Dye.Stone, 0.8f, 7);
        for (var i = 0; i < flags; i++)
        {
            var lean = flags == 1 ? 8 : i * 44 - 22;
            m.Add(new Model().Round(0, 0, 0, 0.08f, 2.8f, Dye.Timber, 1, 5)
                .Box(0.72f * (lean < 0 ? -1 : 1), 1.55f, 0, 1.4f, 1.1f, 0.07f, Dye.Linen.Shade(i * -0.08f)).Tilted(lean),
                    0, 0.2f, i * 0.12f);
        }
        return m;
    }

    /// <summary>A paper windmill: carries a town wherever the wind blows.</summary>
    public static Model Pinwheel(SKColor one, SKColor other)
    {
        var m = new Model().Round(0, 0, 0, 0.08f, 1.9f, Dye.Timber, 1, 5);
        for (var i = 0; i < 6; i++)
            m.Add(new Model().Gable(0.2f, 0.2f, 0, 0.75f, 1, 0.16f, i % 2 == 0 ? one : other, 0.1f).Tilted(i * 60), 0,
                1.9f, 0.18f);
        return m.Ball(0, 1.76f, 0.3f, 0.3f, 0.3f, 0.2f, Dye.Gold);
    }

    public static Model Horseshoe()
    {
        var m = new Model();
        for (var i = 0; i < 7; i++)
        {
            var angle = (i - 3) * 0.72f;
            m.Add(new Model().Box(0, 0.72f, 0, 0.72f, 0.4f, 0.3f, Dye.Iron)
                .Box(0, 0.84f, 0.14f, 0.12f, 0.12f, 0.1f, Dye.Dark)
                .Tilted(angle * 180 / MathF.PI), 0, 1.2f);
        }
        return m;
    }

    public static Model Loaf() => new Model().Ball(0, 0, 0, 2.2f, 1.2f, 1.3f, Dye.Bread, 0.05f, 20, fine: true)
        .Box(-0.5f, 1.02f, 0.1f, 0.18f, 0.2f, 0.8f, Dye.Plaster, 0.7f, 40, 12)
        .Box(0.1f, 1.08f, 0, 0.18f, 0.2f, 0.8f, Dye.Plaster, 0.7f, 40);

    public static Model Roast() => new Model().Round(0, 0, 0, 1.5f, 0.16f, Dye.Silver, 1.06f, 10)
        .Ball(-0.2f, 0.1f, 0, 1.9f, 1.25f, 1.3f, Dye.Rust.Shade(0.05f), 0.12f, fine: true)
        .Round(0.62f, 0.8f, 0, 0.12f, 0.9f, Dye.Bone, 1, 6, 0, 62).Ball(1.3f, 1.1f, 0, 0.4f, 0.36f, 0.36f, Dye.Bone)
        .Ball(0.8f, 0.12f, 0.85f, 0.5f, 0.45f, 0.5f, Dye.Leaf, 0.2f)
        .Ball(-0.9f, 0.12f, 0.85f, 0.5f, 0.5f, 0.5f, Dye.Madder, 0.1f);

    public static Model Soup() =>
        new Model().Round(0, 0, 0, 0.7f, 0.9f, Dye.Timber, 1.75f, 8).Round(0, 0.86f, 0, 1.12f, 0.06f, Dye.Autumn, 1, 8)
        .Ball(-0.3f, 0.76f, 0.2f, 0.4f, 0.3f, 0.4f, Dye.Leaf).Ball(0.35f, 0.76f, 0.35f, 0.4f, 0.3f, 0.4f, Dye.Madder)
        .Box(0.7f, 0.9f, -0.3f, 0.16f, 1.5f, 0.12f, Dye.Bread, 1, 0, 38);

    public static Model Kettle() => new Model().Ball(0, 0.1f, 0, 2.3f, 1.9f, 2.3f, Dye.Dark.Shade(0.15f), fine: true)
        .Round(0, 1.6f, 0, 0.95f, 0.2f, Dye.Iron, 1, 9).Round(0, 1.72f, 0, 0.8f, 0.1f, Dye.Autumn, 1, 9)
        .Ball(-0.25f, 1.6f, 0.2f, 0.45f, 0.36f, 0.45f, Dye.Madder).Ball(0.3f, 1.62f, -0.1f, 0.45f, 0.36f, 0.45f, Dye.Wheat);

    /// <summary>Tied with a ribbon.</summary>
    public static Model Gift(SKColor paper, SKColor ribbon) => new Model().Box(0, 0, 0, 1.8f, 1.25f, 1.8f, paper)
        .Box(0, 1.2f, 0, 1.95f, 0.4f, 1.95f, paper.Shade(0.12f)).Box(0, 0, 0, 0.36f, 1.63f, 1.98f, ribbon)
        .Box(0, 0, 0, 1.98f, 1.63f, 0.36f, ribbon)
        .Ball(-0.36f, 1.5f, 0, 0.75f, 0.5f, 0.36f, ribbon, 0, 0, -22)
        .Ball(0.36f, 1.5f, 0, 0.75f, 0.5f, 0.36f, ribbon, 0, 0, 22);

    public static Model Barge(SKColor sail) => new Model().Box(0, 0.2f, 0, 3.4f, 0.8f, 1.5f, Dye.Timber, 1.12f)
        .Box(-1.95f, 0.62f, 0, 0.6f, 0.75f, 1, Dye.Timber.Shade(0.1f), 0.7f, 0, -22)
        .Box(1.95f, 0.62f, 0, 0.6f, 0.75f, 1, Dye.Timber.Shade(0.1f), 0.7f, 0, 22)
        .Box(0, 0, 0, 4.6f, 0.3f, 2.6f, Dye.Water, 0.96f).Round(-0.9f, 0.9f, 0, 0.08f, 2.4f, Dye.Bark, 1, 5)
        .Box(-0.9f, 1.7f, 0.05f, 1.7f, 1.3f, 0.1f, sail, 0.8f);
}
