namespace Ostrevalde.Art;

/// <summary>What roams the valley. The front looks towards +z.</summary>
public static class Beasts
{
    static readonly int[] sides = [-1, 1];

    public static IReadOnlyDictionary<string, Func<Model>> All { get; } = new Dictionary<string, Func<Model>>
    {
        ["monster_1"] = BogTroll, ["monster_2"] = BrambleStag, ["monster_3"] = QuarryGolem, ["monster_4"] = AshWyvern,
        ["monster_5"] = TollGiant,
        ["enemy_boar"] = TollBoar, ["enemy_rimeram"] = RimeRam,
    };

    static void Eyes(Model m, float x, float y, float z, float size, SKColor colour, bool glow = true)
    {
        foreach (var side in sides) m.Box(side * x, y, z, size, size * 1.2f, size * 0.5f, colour, glows: glow);
    }

    public static Model Sheep()
    {
        var m = new Model().Ball(0, 0.35f, 0, 0.95f, 0.9f, 1.25f, Dye.Linen, 0.25f)
            .Box(0, 0.62f, 0.68f, 0.34f, 0.42f, 0.4f, Dye.Dark.Mix(Dye.Bark, 0.5f), 0.9f);
        foreach (var (x, z) in new[] { (-0.25f, 0.35f), (0.25f, 0.35f), (-0.25f, -0.35f), (0.25f, -0.35f) })
            m.Box(x, 0, z, 0.14f, 0.45f, 0.14f, Dye.Dark);
        return m;
    }

    static Model BogTroll()
    {
        SKColor skin = Dye.Moss.Shade(-0.1f), moss = Dye.Leaf;
        var m = new Model();
        foreach (var side in sides)
        {
            m.Box(side * 0.6f, 0, 0, 0.75f, 0.9f, 0.8f, skin.Shade(-0.15f), 0.9f)
                .Ball(side * 1.45f, 1.7f, 0.1f, 0.95f, 0.9f, 0.95f, skin.Shade(0.08f), 0.15f);
            m.Round(side * 1.55f, 0.7f, 0.3f, 0.34f, 1.3f, skin, 0.9f, 7, 0, 0, -8)
                .Ball(side * 1.6f, 0.15f, 0.35f, 0.85f, 0.75f, 0.85f, skin.Shade(0.05f), 0.1f);
            m.Round(side * 0.3f, 2.05f, 1.28f, 0.1f, 0.5f, Dye.Bone, 0, 5, 0, side * 8)
                .Round(side * 0.62f, 2.72f, 0.45f, 0.16f, 0.7f, skin, 0, 5, 0, side * 60);
        }
        m.Ball(0, 0.55f, 0, 2.4f, 2.3f, 1.9f, skin, 0.12f, fine: true)
            .Ball(0, 0.7f, 0.35f, 1.6f, 1.5f, 1.4f, Dye.Wheat.Mix(skin, 0.5f), 0.1f)
            .Ball(0, 1.95f, 0.6f, 1.35f, 1.25f, 1.25f, skin.Shade(0.06f), 0.08f, fine: true);
        m.Ball(0, 2.4f, 1.1f, 0.42f, 0.36f, 0.5f, skin.Shade(-0.12f)).Box(0, 2.15f, 1.12f, 0.8f, 0.1f, 0.2f, Dye.Dark);
        Eyes(m, 0.3f, 2.66f, 1.13f, 0.17f, Dye.Lamp);
        return m.Ball(-0.2f, 2.95f, 0.4f, 1.3f, 0.5f, 1.1f, moss, 0.3f).Ball(-1.4f, 2.3f, 0, 0.9f, 0.4f, 0.8f, moss, 0.3f)
            .Ball(0, 2, -0.7f, 1.7f, 0.8f, 0.9f, moss.Shade(-0.1f), 0.3f)
            .Round(0.35f, 3.2f, 0.3f, 0.07f, 0.35f, Dye.Linen, 1, 5)
            .Round(0.35f, 3.5f, 0.3f, 0.22f, 0.2f, Dye.Madder, 0.3f, 7);
    }

    static Model BrambleStag()
    {
        var coat = Dye.Bark.Shade(0.12f);
        var m = new Model();
        foreach (var (x, z) in new[] { (-0.32f, 0.8f), (0.32f, 0.8f), (-0.32f, -0.8f), (0.32f, -0.8f) })
            m.Box(x, 0, z, 0.24f, 1.3f, 0.26f, coat.Shade(-0.15f)).Box(x, 0, z, 0.28f, 0.2f, 0.32f, Dye.Dark);
        m.Box(0, 1.1f, 0, 0.95f, 0.85f, 2.2f, coat, 0.88f)
            .Box(0, 1.6f, 1, 0.55f, 1.2f, 0.55f, coat.Shade(0.08f), 0.8f, 0, 0, 20)
            .Box(0, 2.55f, 1.5f, 0.5f, 0.52f, 0.9f, coat.Shade(0.12f), 0.8f, 0, 0, 12)
            .Ball(0, 2.5f, 1.95f, 0.24f, 0.22f, 0.2f, Dye.Dark);
        Eyes(m, 0.24f, 2.82f, 1.72f, 0.13f, Dye.Ghost);
        foreach (var side in sides)
        {
            m.Round(side * 0.2f, 3, 1.3f, 0.1f, 0.9f, Dye.Timber, 0.8f, 5, 0, side * 35)
                .Round(side * 0.72f, 3.7f, 1.3f, 0.09f, 1, Dye.Timber, 0.3f, 5, 0, side * 8)
                .Round(side * 0.62f, 3.6f, 1.3f, 0.08f, 0.75f, Dye.Timber, 0.2f, 5, 0, side * 70);
            m.Round(side * 0.8f, 4.1f, 1.3f, 0.07f, 0.55f, Dye.Timber, 0.2f, 5, 0, side * -40)
                .Ball(side * 1.2f, 3.75f, 1.3f, 0.42f, 0.36f, 0.36f, Dye.Leaf, 0.3f)
                .Ball(side * 0.82f, 4.45f, 1.3f, 0.42f, 0.36f, 0.36f, Dye.Leaf.Shade(0.15f), 0.3f);
        }
        for (var i = 0; i < 6; i++)
            m.Ball(i % 2 * 0.5f - 0.25f, 1.85f, -0.9f + i * 0.34f, 0.7f, 0.45f, 0.6f,
                i % 3 == 0 ? Dye.Rose : Dye.Leaf.Shade(-0.08f), 0.3f, i * 50);
        return m.Round(0, 1.7f, -1.05f, 0.14f, 0.5f, Dye.Linen, 0.4f, 5, 0, 0, -50);
    }

    static Model QuarryGolem()
    {
        var rock = Dye.Stone;
        var m = new Model();
        foreach (var side in sides)
        {
            m.Box(side * 0.62f, 0, 0, 0.85f, 1, 0.95f, rock.Shade(-0.12f), 0.85f, side * 6)
                .Ball(side * 1.6f, 2.2f, 0, 1.3f, 1.2f, 1.2f, rock.Shade(0.1f), 0.3f, side * 30);
            m.Box(side * 1.75f, 1.25f, 0.15f, 0.62f, 1.1f, 0.7f, rock, 1.15f)
                .Box(side * 1.8f, 0.35f, 0.25f, 0.95f, 0.95f, 1, rock.Shade(0.05f), 0.85f, side * 10);
        }
        m.Box(0, 0.9f, 0, 2, 1.75f, 1.5f, rock, 1.3f, 4).Box(0, 2.55f, 0, 2.2f, 0.5f, 1.5f, rock.Shade(-0.08f), 0.8f, -5)
            .Box(0, 2.75f, 0.35f, 1.05f, 0.9f, 0.95f, rock.Shade(0.14f), 0.85f, 6);
        Eyes(m, 0.25f, 3.12f, 0.84f, 0.19f, Dye.Ember);
        m.Box(0, 1.4f, 0.85f, 0.6f, 0.7f, 0.2f, Dye.Ember, 0.6f, 0, 14, glows: true)
            .Box(0.5f, 2, 0.95f, 0.1f, 0.8f, 0.14f, Dye.Ember, 1, 0, 30, glows: true)
            .Box(-0.55f, 1.9f, 0.95f, 0.1f, 0.7f, 0.14f, Dye.Ember, 1, 0, -24, glows: true);
        return m.Ball(-1.5f, 3.15f, 0, 1, 0.4f, 0.9f, Dye.Leaf, 0.3f)
            .Ball(0.3f, 3.55f, 0.2f, 0.8f, 0.3f, 0.7f, Dye.Leaf, 0.3f)
            .Box(1.5f, 3.2f, -0.2f, 0.5f, 0.5f, 0.5f, rock.Shade(0.2f), 0.9f, 30);
    }

    static Model AshWyvern()
    {
        SKColor scales = Dye.Slate.Shade(-0.1f), belly = Dye.Ember.Mix(Dye.Rust, 0.5f);
        var m = new Model();
        foreach (var side in sides)
        {
            m.Box(side * 0.5f, 0, 0, 0.4f, 1.1f, 0.5f, scales.Shade(-0.1f), 1.2f)
                .Box(side * 0.5f, 0, 0.25f, 0.5f, 0.22f, 0.8f, scales.Shade(0.1f), 0.8f);
            m.Round(side * 0.6f, 2, -0.1f, 0.13f, 2, scales.Shade(0.12f), 0.7f, 5, 0, side * 52)
                .Round(side * 2.1f, 3.15f, -0.1f, 0.1f, 1.6f, scales.Shade(0.12f), 0.3f, 5, 0, side * 112);
            // Skin between the fingers of a wing.
            for (var i = 0; i < 3; i++)
                m.Gable(side * (0.95f + i * 0.72f), 1.4f + i * 0.28f, -0.2f, 0.95f, 1.5f - i * 0.12f, 0.08f,
                    belly.Shade(i % 2 * 0.1f), 0.25f, 0, side * 14);
            m.Round(side * 0.25f, 3.35f, 1.1f, 0.1f, 0.6f, Dye.Bone, 0, 5, 0, side * 18, -50);
        }
        m.Ball(0, 0.75f, -0.1f, 1.5f, 1.75f, 1.7f, scales, 0.1f, fine: true)
            .Ball(0, 0.85f, 0.25f, 1.05f, 1.4f, 1.2f, belly, 0.08f);
        m.Round(0, 1.9f, 0.35f, 0.42f, 1.2f, scales, 0.75f, 7, 0, 0, 24)
            .Box(0, 2.8f, 1, 0.75f, 0.62f, 0.85f, scales.Shade(0.08f), 0.85f)
            .Box(0, 2.82f, 1.65f, 0.5f, 0.36f, 0.7f, scales.Shade(0.16f), 0.85f)
            .Box(0, 2.66f, 1.5f, 0.46f, 0.16f, 0.8f, belly);
        Eyes(m, 0.3f, 3.1f, 1.42f, 0.16f, Dye.Lamp);
        for (var i = 0; i < 4; i++)
            m.Round(0, 1.1f - i * 0.22f, -0.9f - i * 0.55f, 0.36f - i * 0.08f, 0.8f, scales.Shade(i * 0.03f), 0.7f, 6, 0,
                0, -100);
        for (var i = 0; i < 5; i++) m.Round(0, 2.4f - i * 0.28f, -0.1f - i * 0.3f, 0.12f, 0.42f, belly, 0, 4, 0, 0, -30);
        return m;
    }

    static Model TollGiant()
    {
        var m = new Model();
        foreach (var side in sides)
            m.Box(side * 0.55f, 0, 0, 0.7f, 1.3f, 0.75f, Dye.Bark, 0.95f)
                .Box(side * 0.55f, 0, 0.15f, 0.8f, 0.35f, 1.1f, Dye.Dark)
                .Round(side * 1.45f, 1.5f, 0.15f, 0.36f, 1.6f, Dye.Skin, 1.1f, 7, 0, side * -8)
                .Ball(side * 1.5f, 1.05f, 0.25f, 0.8f, 0.75f, 0.8f, Dye.Skin);
        m.Box(0, 1.2f, 0, 2.1f, 1.9f, 1.4f, Dye.Madder.Shade(-0.1f), 1.1f).Box(0, 1.25f, 0, 2.25f, 0.35f, 1.55f, Dye.Bark)
            .Box(0, 1.22f, 0.78f, 0.5f, 0.42f, 0.14f, Dye.Gold).Box(0, 2.7f, 0, 2.5f, 0.5f, 1.6f, Dye.Fur, 0.75f);
        m.Ball(0, 2.9f, 0.25f, 1.45f, 1.4f, 1.35f, Dye.Skin, fine: true)
            .Ball(0, 3.35f, 0.9f, 0.42f, 0.4f, 0.4f, Dye.Skin.Shade(-0.08f))
            .Box(0, 2.55f, 0.75f, 1.1f, 0.95f, 0.5f, Dye.Rust, 1.2f);
        Eyes(m, 0.3f, 3.62f, 0.86f, 0.14f, Dye.Dark, glow: false);
        // His crown is the bar of a toll gate, his club its post; the purse is full.
        m.Box(0, 3.8f, 0.25f, 1.5f, 0.1f, 0.4f, Dye.Rust).Round(0, 4.1f, 0.2f, 0.75f, 0.36f, Dye.Iron, 1.08f, 8);
        m.Box(1.6f, 0.1f, 0.7f, 0.42f, 3.8f, 0.42f, Dye.Timber, 1.15f, 0, 6);
        for (var i = 0; i < 3; i++)
            m.Box(1.72f + i * 0.1f, 2.2f + i * 0.6f, 0.7f, 0.52f, 0.28f, 0.52f,
                i % 2 == 0 ? Dye.Madder : Dye.Linen, 1, 0, 6);
        return m.Add(Wares.Sack(Dye.Bread), -1.15f, 0.95f, 0.75f, 0, 0.62f)
            .Round(-1.1f, 1.65f, 0.85f, 0.22f, 0.08f, Dye.Gold, 1, 8, 0, 30, 30);
    }

    static Model TollBoar()
    {
        var coat = Dye.Bark.Shade(0.05f);
        var m = new Model();
        foreach (var (x, z) in new[] { (-0.4f, 0.6f), (0.4f, 0.6f), (-0.4f, -0.7f), (0.4f, -0.7f) })
            m.Box(x, 0, z, 0.3f, 0.6f, 0.32f, coat.Shade(-0.2f));
        m.Ball(0, 0.35f, -0.1f, 1.5f, 1.5f, 2.3f, coat, 0.08f, fine: true)
            .Box(0, 0.55f, 0.95f, 1, 0.95f, 0.8f, coat.Shade(0.1f), 0.85f)
            .Box(0, 0.6f, 1.5f, 0.58f, 0.48f, 0.55f, Dye.Rose.Mix(coat, 0.5f), 0.9f);
        Eyes(m, 0.34f, 1.12f, 1.34f, 0.14f, Dye.Ember);
        foreach (var side in sides)
            m.Round(side * 0.34f, 0.68f, 1.62f, 0.1f, 0.6f, Dye.Bone, 0, 5, 0, side * 22)
                .Round(side * 0.4f, 1.42f, 0.95f, 0.17f, 0.42f, coat.Shade(-0.15f), 0, 4, 0, side * 24)
                .Box(side * 0.12f, 0.76f, 1.78f, 0.1f, 0.14f, 0.04f, Dye.Dark);
        for (var i = 0; i < 6; i++)
            m.Round(0, 1.72f - Math.Abs(i - 2) * 0.07f, 0.7f - i * 0.32f, 0.14f, 0.42f, Dye.Dark, 0, 4, 0, 0, -24);
        return m;
    }

    static Model RimeRam()
    {
        var m = new Model();
        foreach (var (x, z) in new[] { (-0.4f, 0.6f), (0.4f, 0.6f), (-0.4f, -0.65f), (0.4f, -0.65f) })
            m.Box(x, 0, z, 0.26f, 0.75f, 0.28f, Dye.Slate);
        m.Ball(0, 0.5f, -0.05f, 1.6f, 1.5f, 2.1f, Dye.Snow, 0.18f, fine: true)
            .Ball(0, 1.5f, -0.3f, 1, 0.7f, 1.1f, Dye.Snow.Shade(0.3f), 0.25f)
            .Box(0, 1.05f, 1.05f, 0.72f, 0.85f, 0.8f, Dye.Slate.Shade(0.25f), 0.85f)
            .Box(0, 0.98f, 1.5f, 0.5f, 0.42f, 0.4f, Dye.Slate.Shade(0.4f), 0.85f);
        Eyes(m, 0.3f, 1.5f, 1.42f, 0.14f, Dye.Moonstone);
        foreach (var side in sides)
            for (var i = 0; i < 6; i++)
            {
                var angle = i * 0.95f;
                var size = 0.56f - i * 0.06f;
                m.Ball(side * (0.55f + i * 0.05f), 1.35f + MathF.Cos(angle) * 0.34f, 0.95f - MathF.Sin(angle) * 0.34f,
                    size, size, size,
                    Dye.Water.Shade(0.35f + i % 2 * 0.2f));
            }
        foreach (var x in new[] { -0.5f, -0.1f, 0.35f })
            m.Round(x, 0.72f, 0.3f + x * 0.3f, 0.09f, 0.5f, Dye.Water.Shade(0.6f), 0, 4, 0, 180);
        return m;
    }
}
