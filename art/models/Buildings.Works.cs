namespace Ostrevalde.Art;

// Where resources come from.
public static partial class Buildings
{
    static void Farm(Site site, int level)
    {
        site.Plot(8, 8, Dye.Grass);
        site.House(-1.9f, 0.2f, -2, 3.2f, 1.7f + level * 0.06f, 2.4f);
        var rows = Math.Min(4, 2 + level / 2);
        site.Box(1.9f, 0.2f, 0.2f, 3.5f, 0.15f, 7, Dye.Soil);
        for (var row = 0; row < 4; row++)
            for (var i = 0; i < 3 + rows; i++)
            {
                var (tall, crop) = row < rows ? (0.7f + level * 0.03f, Dye.Wheat) : (0.25f, Dye.Leaf);
                site.Box(0.65f + row * 0.83f, 0.3f, -2.7f + i * 5.9f / (2 + rows), 0.5f, tall, 0.7f, crop, 0.75f,
                    row * 8 + i * 5);
            }
        site.Round(-2.4f, 0.2f, 1.4f, 0.7f, 0.7f, Dye.Wheat.Shade(-0.08f), 0.9f)
            .Round(-2.4f, 0.9f, 1.4f, 0.68f, 0.7f, Dye.Wheat, 0);
        if (level >= 3) site.Add(Wares.Sack(Dye.Plaster), -1.1f, 0.2f, 0.6f, 0, 0.7f)
            .Add(Wares.Sack(Dye.Plaster), -0.5f, 0.2f, 1.1f, 40, 0.65f);
        if (level >= 8) site.Add(Wares.Cart(), -1.6f, 0.2f, 2.7f, 100, 0.6f);
        if (level >= 5) Windmill(site, -2.7f, 0.2f, -0.4f, 2.6f + level * 0.16f);
        site.Fence(-1.9f, 0.2f, 3.7f, 3.6f);
        if (level >= 2) site.Fence(-3.8f, 0.2f, 2.4f, 2.6f, 90);
    }

    static void Windmill(Site site, float x, float y, float z, float tall)
    {
        var s = site.Style;
        site.Round(x, y, z, 0.95f, tall, s.Wall, 0.7f, 8).Round(x, y + tall, z, 0.85f, 1.1f, s.Roof, 0, 8);
        site.Round(x, y + tall - 0.2f, z + 0.5f, 0.12f, 0.5f, s.Trim, 1, 5, 0, 0, 90);
        for (var i = 0; i < 4; i++)
        {
            var blade = new Model().Box(0, 0.1f, 0, 0.08f, 1.7f, 0.08f, Dye.Timber)
                .Box(0.2f, 0.45f, 0, 0.42f, 1.3f, 0.04f, Dye.Linen);
            site.Add(blade.Tilted(i * 90 + 20), x, y + tall - 0.2f, z + 1);
        }
    }

    static void LoggingCamp(Site site, int level)
    {
        site.Plot(8, 8, Dye.Grass.Mix(Dye.Path, 0.4f));
        site.House(-1.8f, 0.2f, -1.9f, 3, 1.5f + level * 0.06f, 2.4f, wall: Dye.Timber.Shade(0.15f));
        // Each level adds to the heap.
        for (var i = 0; i < 2 + level; i++)
        {
            var (row, inRow) = i < 5 ? (0, i) : i < 9 ? (1, i - 5) : (2, i - 9);
            Wares.Log(site, 0.7f + inRow * 0.72f + row * 0.36f, 0.55f + row * 0.62f, -1.9f, 0.36f, 2.8f);
        }
        // The saw stands on its horse with a half-cut log.
        Wares.Log(site, -0.6f, 1.2f, 2, 0.34f, 2.6f, 90);
        foreach (var x in new[] { -1.5f, 0.3f })
            foreach (var lean in new[] { -28, 28 })
                site.Box(x, 0.2f, 2 - lean * 0.016f, 0.14f, 1.25f, 0.14f, Dye.Bark, 1, 0, 0, -lean);
        if (level >= 5) site.Round(-0.6f, 1.2f, 2, 0.85f, 0.06f, Dye.Silver, 1, 12, 0, 90);
        else site.Box(-0.6f, 1.35f, 2, 0.06f, 0.32f, 1.9f, Dye.Silver);
        site.Add(Nature.Stump(), 2.9f, 0.2f, 2.6f).Box(2.9f, 0.7f, 2.6f, 0.1f, 0.9f, 0.1f, Dye.Bread, 1, 0, 24)
            .Box(3.25f, 1.4f, 2.6f, 0.5f, 0.36f, 0.1f, Dye.Iron, 0.7f, 0, 24);
        site.Add(Nature.Pine(), -3.2f, 0.2f, 0.8f, 0, 0.62f).Add(Nature.Stump(), 1.9f, 0.2f, 0.6f, 0, 0.7f);
        if (level >= 4) site.Add(Nature.Pine(), 3.4f, 0.2f, -3.3f, 60, 0.7f).Add(Wares.Cart(), 1, 0.2f, 3.1f, 80, 0.55f);
        if (level >= 7) site.Turret(-3.1f, 0.2f, -3, 0.7f, 3 + level * 0.1f, hasFlag: true);
    }

    /// <summary>Steps cut into a hill of grey stone, with blocks ready to be fetched and a crane above.</summary>
    static void Quarry(Site site, int level)
    {
        var grown = level * 0.09f;
        site.Plot(8, 8, Dye.Stone.Shade(-0.08f).Mix(Dye.Path, 0.4f));
        // A cliff with steps cut into it, like the seats of a theatre.
        site.Box(-0.2f, 0.2f, -3.2f, 7.2f, 3 + grown, 1.4f, Dye.Stone.Shade(-0.1f), 0.9f)
            .Box(-3.1f, 0.2f, -1.6f, 1.4f, 2.5f + grown, 3.2f, Dye.Stone.Shade(-0.04f), 0.88f);
        site.Box(0.2f, 0.2f, -2.2f, 5.6f, 2.1f, 1, Dye.Stone, 0.97f)
            .Box(-1.9f, 0.2f, -0.9f, 1.2f, 1.6f, 2.4f, Dye.Stone.Shade(0.04f), 0.95f);
        site.Box(0.5f, 0.2f, -1.3f, 4.6f, 1.1f, 1, Dye.Stone.Shade(0.1f), 0.97f)
            .Ball(2.9f, 2.7f + grown, -3.2f, 1.6f, 0.9f, 1.2f, Dye.Leaf, 0.3f)
            .Ball(-3.1f, 2.3f + grown, -2, 1.1f, 0.8f, 1.5f, Dye.Leaf, 0.3f);
        for (var i = 0; i < 1 + level / 2; i++)
            site.Box(0.9f + i % 3 * 1.05f, 0.2f + i / 3 * 0.72f, 2.5f, 0.95f, 0.7f, 0.95f,
                Dye.Stone.Shade(i % 2 * 0.14f + 0.06f), 0.97f, i * 7);
        site.Box(-2.6f, 0.2f, 2.2f, 0.8f, 0.6f, 0.8f, Dye.Stone.Shade(0.2f), 0.95f, 20)
            .Box(-2.5f, 0.9f, 2.2f, 0.08f, 1, 0.08f, Dye.Bread, 1, 0, 40)
            .Box(-1.85f, 1.6f, 2.2f, 0.14f, 0.14f, 0.9f, Dye.Iron, 0.6f, 90, 30);
        if (level >= 3) Crane(site, 2.6f, 0.2f, 0.4f, 3 + level * 0.14f);
        if (level >= 6) site.House(-2.6f, 0.2f, 1.1f, 1.7f, 1.1f, 1.5f);
        if (level >= 8) site.Add(Wares.Cart(), 0, 0.2f, 2.9f, 80, 0.55f).Add(Wares.Stones(), 0, 0.8f, 2.9f, 80, 0.4f);
    }

    static void Crane(Site site, float x, float y, float z, float tall)
    {
        var s = site.Style;
        site.Box(x, y, z, 1.3f, 0.2f, 1.3f, Dye.Bark).Box(x, y, z, 0.26f, tall, 0.26f, Dye.Timber)
            .Box(x - 0.9f, y + tall - 0.2f, z, 2.8f, 0.2f, 0.2f, Dye.Timber, 1, 0, -12);
        site.Box(x - 0.45f, y + tall - 1, z, 0.14f, 1.2f, 0.14f, Dye.Timber, 1, 0, -45)
            .Box(x - 2.1f, y + tall - 1.4f, z, 0.05f, 1.5f, 0.05f, Dye.Linen);
        site.Box(x - 2.1f, y + tall - 2.1f, z, 0.7f, 0.6f, 0.7f, Dye.Stone.Shade(0.2f), 0.95f, 25)
            .Box(x + 0.5f, y + tall - 0.2f, z, 0.5f, 0.5f, 0.5f, s.Roof);
    }

    /// <summary>A timbered hole in a dark hill. Rails lead out of it, and copper shines between the stones.</summary>
    static void Mines(Site site, int level)
    {
        var rock = Dye.Slate.Shade(0.12f);
        site.Plot(8, 8, Dye.Soil.Mix(Dye.Path, 0.45f));
        Hill(site, 0.2f, -1.2f, 2.9f, 3.5f + level * 0.16f, rock, Dye.Copper, 2 + level / 2);
        site.Ball(-2.8f, -0.6f, 0.2f, 1.6f, 1.7f, 1.6f, rock.Shade(0.1f), 0.35f)
            .Ball(3.1f, -0.7f, 0, 1.7f, 1.8f, 1.6f, rock.Shade(-0.08f), 0.35f, 40);
        Entrance(site, 0, 0.2f, 1.1f, 1.9f, 2);
        Rails(site, 0, 0.22f, 2.3f, 3);
        MineCart(site, 0, 0.3f, 2.7f, Dye.Copper, level >= 2);
        if (level >= 4) site.House(-2.7f, 0.2f, 2.3f, 1.9f, 1.2f, 1.6f);
        if (level >= 6) Furnace(site, 2.7f, 0.2f, 1.9f);
        if (level >= 9) site.Flag(0.2f, 3.5f + level * 0.16f, -1.2f, 1.8f, 1.3f);
        if (level >= 3) site.Add(Wares.Ore(), 2.5f, 0.2f, 3.2f, 0, 0.45f);
        site.Lantern(-1.4f, 0.2f, 1.5f, 1.4f);
    }

    /// <summary>Two steps of rock with lumps of metal in its front.</summary>
    static void Hill(Model m, float x, float z, float radius, float height, SKColor rock, SKColor vein, int veins)
    {
        m.Round(x, 0.1f, z, radius, height * 0.58f, rock, 0.76f, 7, 10)
            .Round(x + 0.1f, 0.1f + height * 0.56f, z, radius * 0.72f, height * 0.44f, rock.Shade(0.08f), 0.5f, 7, 32);
        for (var i = 0; i < veins; i++)
        {
            var angle = -1.2f + i * 2.6f / veins;
            var isHigh = i % 2 == 1;
            var reach = radius * (isHigh ? 0.58f : 0.84f);
            m.Ball(x + MathF.Sin(angle) * reach, height * (isHigh ? 0.62f : 0.28f), z + MathF.Cos(angle) * reach, 0.72f,
                0.66f, 0.6f, vein.Shade(i % 2 * 0.15f),
                0.3f, i * 50);
        }
    }

    /// <summary>A tall winding tower over a shaft in golden rock.</summary>
    static void GoldMine(Site site, int level)
    {
        var s = site.Style;
        var rock = Dye.Sand.Shade(-0.14f);
        var tall = 3.6f + level * 0.16f;
        site.Plot(8, 8, Dye.Sand.Shade(-0.05f));
        Hill(site, -1.7f, -1.9f, 2.1f, 2.7f + level * 0.1f, rock, Dye.Gold, 2 + level / 2);
        Hill(site, 2.5f, -2.7f, 1.3f, 1.8f, rock.Shade(0.06f), Dye.Gold, 2);
        // Four legs that lean together carry the wheel over the shaft.
        site.Round(1, 0.2f, 0.6f, 1.15f, 0.4f, s.Base, 0.95f, 8).Round(1, 0.6f, 0.6f, 0.9f, 0.04f, Dye.Dark, 1, 8);
        foreach (var (x, z) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
            site.Box(1 + x * 1.15f, 0.2f, 0.6f + z * 1.15f, 0.22f, tall, 0.22f, Dye.Timber, 1, 0, -x * 13, -z * 13);
        site.Box(1, 0.2f + tall * 0.45f, 0.6f, 1.9f, 0.16f, 1.9f, s.Trim).Box(1, tall, 0.6f, 1.1f, 0.22f, 1.1f, s.Trim);
        Wares.Wheel(site, 1, tall + 0.75f, 0.6f, 0.75f, 90);
        site.Box(1, 0.6f, 0.6f, 0.06f, tall, 0.06f, Dye.Linen);
        if (level >= 4) site.Roof(1, tall + 1.5f, 0.6f, 1.4f, 1.2f, 0.9f);
        site.Add(Wares.Coins(6), -0.9f, 0.2f, 2.9f, 0, 0.5f + level * 0.025f);
        if (level >= 3) site.House(-2.6f, 0.2f, 1.3f, 1.8f, 1.2f, 1.5f);
        if (level >= 6) MineCart(site, 2.8f, 0.25f, 2.9f, Dye.Gold, true);
        if (level >= 8) site.Add(Wares.Coins(6), 0.2f, 0.2f, 3.1f, 60, 0.6f);
        site.Lantern(3.2f, 0.2f, 0.4f, 1.4f);
    }

    static void Entrance(Site site, float x, float y, float z, float width, float height)
    {
        site.Box(x, y, z - 0.3f, width, height, 0.8f, Dye.Dark);
        foreach (var side in new[] { -1, 1 })
            site.Box(x + side * width / 2, y, z, 0.36f, height + 0.2f, 0.5f, Dye.Timber, 1, 0, -side * 3);
        site.Box(x, y + height, z, width + 0.9f, 0.4f, 0.6f, Dye.Timber.Shade(0.1f))
            .Box(x, y + height + 0.4f, z, 0.7f, 0.6f, 0.4f, site.Style.Roof, 0.7f);
    }

    static void Rails(Site site, float x, float y, float z, float length)
    {
        for (var i = 0; i < 5; i++) site.Box(x, y, z - length / 2 + i * length / 4, 1.5f, 0.08f, 0.24f, Dye.Bark);
        foreach (var side in new[] { -0.45f, 0.45f }) site.Box(x + side, y + 0.08f, z, 0.1f, 0.1f, length, Dye.Iron);
    }

    static void MineCart(Site site, float x, float y, float z, SKColor load, bool isFull)
    {
        site.Box(x, y + 0.35f, z, 0.95f, 0.7f, 1.2f, Dye.Slate, 1.25f).Box(x, y + 1, z, 1.25f, 0.1f, 1.55f, Dye.Iron);
        foreach (var side in new[] { -1, 1 })
            foreach (var end in new[] { -0.4f, 0.4f })
                site.Round(x + side * 0.45f, y + 0.25f, z + end, 0.24f, 0.1f, Dye.Dark, 1, 8, 0, side * 90);
        if (isFull)
            site.Ball(x - 0.2f, y + 0.75f, z - 0.2f, 0.8f, 0.7f, 0.8f, load, 0.3f)
                .Ball(x + 0.2f, y + 0.75f, z + 0.3f, 0.7f, 0.6f, 0.7f, load.Shade(0.15f), 0.3f, 50);
    }

    static void Furnace(Site site, float x, float y, float z)
    {
        site.Box(x, y, z, 1.6f, 1.3f, 1.5f, Dye.Stone.Shade(-0.1f), 0.8f)
            .Round(x, y + 1.3f, z, 0.42f, 1.3f, Dye.Stone.Shade(-0.2f), 0.75f, 6);
        site.Box(x, y + 0.2f, z + 0.68f, 0.7f, 0.6f, 0.16f, Dye.Ember, 0.7f, glows: true);
    }
}
