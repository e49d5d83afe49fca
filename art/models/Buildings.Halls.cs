namespace Ostrevalde.Art;

// Where people learn, train, heal, trade and meet.
public static partial class Buildings
{
    static void Barracks(Site site, int level)
    {
        site.Plot(8, 7.6f, Dye.Path);
        site.House(-0.6f, 0.2f, -1.6f, 4.6f + level * 0.1f, 1.9f + level * 0.1f, 2.8f);
        if (level >= 3) site.Turret(2.8f, 0.2f, -1.6f, 0.95f, 3 + level * 0.14f, hasFlag: true);
        else site.Flag(2.6f, 0.2f, -1.6f, 3, 1.2f);
        if (level >= 6) site.Turret(-3.3f, 0.2f, -2.4f, 0.8f, 2.8f + level * 0.12f, hasFlag: level >= 9);
        // Straw men to fight with.
        for (var i = 0; i < 1 + (level + 2) / 4; i++)
        {
            var x = -2.9f + i * 1.25f;
            site.Round(x, 0.2f, 2.2f, 0.1f, 1.5f, Dye.Timber, 1, 5).Box(x, 1, 2.2f, 1, 0.14f, 0.14f, Dye.Timber)
                .Ball(x, 1.5f, 2.2f, 0.55f, 0.55f, 0.55f, Dye.Wheat)
                .Box(x, 0.75f, 2.2f, 0.5f, 0.65f, 0.34f, Dye.Wheat.Shade(-0.1f), 1.2f);
        }
        site.Box(2.2f, 0.2f, 2, 2.2f, 0.9f, 0.3f, Dye.Timber);
        for (var i = 0; i < 3 + level / 4; i++)
        {
            site.Round(1.4f + i * 0.42f, 0.2f, 2.2f, 0.06f, 2, Dye.Bark, 1, 4, 0, 0, -8);
            site.Round(1.4f + i * 0.42f, 2.15f, 1.93f, 0.14f, 0.5f, Dye.Iron, 0, 4, 0, 0, -8);
        }
    }

    static void Academy(Site site, int level)
    {
        var s = site.Style;
        var tall = (1.9f + level * 0.1f) * s.Slim;
        site.Round(0, 0, 0, 3.8f, 0.4f, s.Base, 0.96f, 8).Round(0, 0.4f, 0, 2.5f, tall, s.Wall, s.Batter, 8)
            .Round(0, 0.4f + tall, 0, 2.75f, 0.3f, s.Trim, 1, 8);
        site.Ball(0, tall - 0.5f, 0, 4.4f, 3.2f + level * 0.05f, 4.4f, s.Roof, fine: true);
        site.Door(0, 0.4f, 2.28f, 1.1f, 1.5f);
        var pillars = 3 + level / 2;
        for (var i = 0; i < pillars; i++)
        {
            var angle = (i + 0.5f) * MathF.Tau / pillars;
            site.Lantern(MathF.Sin(angle) * 3.2f, 0.4f, MathF.Cos(angle) * 3.2f, tall * 0.8f);
        }
        // Scholars look at the stars: first a ball on the roof, later a telescope, at last rings around a light.
        var top = tall + 2.7f + level * 0.05f;
        if (level < 4) site.Round(0, top - 0.1f, 0, 0.2f, 0.9f, s.Flag, 0, 6);
        else if (level < 8) site.Round(0, top - 0.2f, 0, 0.42f, 0.5f, s.Trim, 0.8f, 6)
            .Round(-0.5f, top + 0.15f, 0, 0.26f, 1.7f, Dye.Gold, 1.3f, 8, 0, 58)
            .Round(0.94f, top + 1.06f, 0, 0.3f, 0.05f, Dye.Lamp, 1, 8, 0, 58, glows: true);
        else
        {
            site.Round(0, top - 0.2f, 0, 0.3f, 0.5f, s.Trim, 0.7f, 6)
                .Ball(0, top + 0.55f, 0, 0.8f, 0.8f, 0.8f, s.Light, glows: true);
            foreach (var lean in new[] { -35, 35 }) Ring(site, 0, top + 0.95f, 0, 1.05f, lean, Dye.Gold);
        }
    }

    // Short bars around a circle.
    static void Ring(Model m, float x, float y, float z, float radius, float lean, SKColor colour)
    {
        var ring = new Model();
        for (var i = 0; i < 12; i++)
        {
            var angle = i * MathF.Tau / 12;
            ring.Box(MathF.Sin(angle) * radius, -0.05f, MathF.Cos(angle) * radius, radius * 0.54f, 0.1f, 0.1f, colour, 1,
                angle * 180 / MathF.PI);
        }
        m.Add(ring.Tilted(lean), x, y, z);
    }

    /// <summary>White tents and a house with the healers' green cross, between beds of herbs.</summary>
    static void Infirmary(Site site, int level)
    {
        var s = site.Style;
        site.Plot(8, 8, Dye.Grass.Mix(Dye.Path, 0.25f));
        site.House(-0.4f, 0.2f, -1.9f, 4.2f + level * 0.1f, 1.8f + level * 0.08f, 2.6f, wall: Dye.Linen);
        Cross(site, -0.4f, 2.2f + level * 0.08f + (s.Slim - 1) * 2, -0.25f, 1.3f);
        for (var i = 0; i < 1 + level / 4; i++) Tent(site, 2.5f - i * 2.35f, 0.2f, 2, 1);
        site.Box(-3, 0.2f, 1.8f, 1.2f, 0.16f, 2.6f, Dye.Soil);
        for (var i = 0; i < 4; i++)
            site.Ball(-3, 0.3f, 0.9f + i * 0.62f, 0.55f, 0.5f, 0.5f, i % 2 == 0 ? Dye.Leaf : Dye.Rose, 0.2f);
        if (level >= 3) Flagpole(site, 3.2f, 0.2f, -0.4f);
        if (level >= 7) site.Turret(-3.1f, 0.2f, -2.6f, 0.8f, 2.6f + level * 0.1f, hasFlag: true);
        if (level >= 5) site.Add(Fountain(), 0.8f, 0.2f, 3.1f, 0, 0.42f);
    }

    static void Cross(Model m, float x, float y, float z, float size)
    {
        m.Round(x, y, z, size * 0.68f, 0.12f, Dye.Linen, 1, 10, 0, 0, 90);
        m.Box(x, y - size * 0.5f, z + 0.14f, size * 0.32f, size, 0.1f, Dye.Jade)
            .Box(x, y - size * 0.16f, z + 0.14f, size, size * 0.32f, 0.1f, Dye.Jade);
    }

    static void Tent(Site site, float x, float y, float z, float size)
    {
        site.Box(x, y, z, 2 * size, 1.05f * size, 1.9f * size, Dye.Linen, 0.96f)
            .Gable(x, y + 1.05f * size, z, 2 * size, 0.95f * size, 2.2f * size, Dye.Linen.Shade(0.3f), 0.85f);
        site.Box(x, y + 0.9f * size, z, 2.08f * size, 0.2f * size, 2 * size, site.Style.Roof)
            .Box(x, y, z + 0.95f * size, 0.7f * size, 0.95f * size, 0.06f, Dye.Dark.Mix(Dye.Timber, 0.5f), 0.5f);
    }

    static void Flagpole(Site site, float x, float y, float z)
    {
        site.Round(x, y, z, 0.07f, 3.6f, site.Style.Trim, 1, 5)
            .Box(x + 0.55f, y + 2.5f, z, 1, 0.9f, 0.06f, Dye.Linen, sway: 0.1f);
        site.Box(x + 0.55f, y + 2.62f, z, 0.18f, 0.66f, 0.12f, Dye.Jade)
            .Box(x + 0.55f, y + 2.86f, z, 0.62f, 0.18f, 0.12f, Dye.Jade);
    }

    /// <summary>A paved place with a fountain, where everybody meets.</summary>
    public static Model Square(Race race)
    {
        var site = new Site(race);
        site.Round(0, 0, 0, 3.9f, 0.05f, Dye.Path, 1, 10).Add(Fountain(), scale: 0.75f);
        foreach (var (x, z) in new[] { (-2.6f, 1f), (2.6f, 1), (-1, -2.6f), (1, -2.6f) }) site.Lantern(x, 0, z, 1.9f);
        foreach (var turn in new[] { 60, 180, 300 })
            site.Add(new Model().Box(0, 0.4f, 3, 1.4f, 0.14f, 0.45f, Dye.Timber).Box(0, 0, 3, 1, 0.4f, 0.2f, Dye.Stone),
                turn: turn);
        return site;
    }

    public static Model StreetLamp(Race race)
    {
        var site = new Site(race);
        site.Lantern(0, 0, 0, 2);
        return site;
    }

    static Model Fountain() =>
        new Model().Round(0, 0, 0, 2.2f, 0.7f, Dye.Stone, 0.95f).Round(0, 0.66f, 0, 1.8f, 0.1f, Dye.Water)
        .Round(0, 0.7f, 0, 0.4f, 1.5f, Dye.Stone, 0.8f, 6).Round(0, 2.1f, 0, 0.6f, 0.3f, Dye.Stone, 1.6f)
        .Ball(0, 2.3f, 0, 0.7f, 0.7f, 0.7f, Dye.Water);

    /// <summary>Steps, columns and the flags of all five peoples.</summary>
    static void Embassy(Site site, int level)
    {
        var s = site.Style;
        var tall = (2.2f + level * 0.1f) * (0.5f + s.Slim * 0.5f);
        site.Plot(8, 8, Dye.Path.Shade(0.1f));
        for (var i = 0; i < 3; i++)
            site.Box(0, 0.2f + i * 0.22f, -0.7f, 6 - i * 0.4f, 0.22f, 4.9f - i * 0.5f, s.Base.Shade(0.08f * i));
        site.Box(0, 0.86f, -1.2f, 4.4f, tall, 2.8f, s.Wall, 0.98f)
            .Box(0, 0.86f, 0.2f, 1.2f, tall * 0.75f, 0.12f, Dye.Dark.Mix(Dye.Timber, 0.5f));
        foreach (var x in new[] { -2.1f, -1.05f, 1.05f, 2.1f })
            site.Round(x, 0.86f, 1, 0.24f, tall, Dye.Ivory, 0.85f, 8).Box(x, 0.86f, 1, 0.62f, 0.2f, 0.62f, s.Trim);
        site.Box(0, 0.86f + tall, -0.5f, 5.2f, 0.36f, 4, s.Trim)
            .Gable(0, 1.22f + tall, -0.5f, 4, 1.25f, 5.2f, s.Roof, 1, 90);
        site.Round(0, 1.62f + tall, 2.1f, 0.34f, 0.12f, s.Flag, 1, 8, 0, 0, 90);
        site.Box(0, 0.24f, 2.7f, 1.3f, 0.06f, 2.4f, Dye.Madder).Box(0, 0.5f, 1.5f, 1.3f, 0.4f, 0.7f, Dye.Madder);
        // One guest after the other.
        var guests = Enum.GetValues<Race>();
        for (var i = 0; i < Math.Min(5, 1 + level / 2); i++)
        {
            var (x, z) = i < 2 ? (i * 6.6f - 3.3f, 3.2f) : i < 4 ? ((i - 2) * 6.8f - 3.4f, 0.4f) : (3.4f, -2.8f);
            site.Flag(x, 0.2f, z, 3.1f, 1.3f, Palette.Of(guests[i]).Shade(0.15f));
        }
        if (level >= 8) site.Turret(0, 1.2f + tall, -1.9f, 0.9f, 1.7f, hasFlag: true);
    }

    static void TradingPost(Site site, int level)
    {
        site.Plot(8, 8, Dye.Path);
        site.House(-1.7f, 0.2f, -2, 3.6f, 1.7f + level * 0.08f, 2.5f);
        SKColor[] cloths = [Dye.Madder, Dye.Jade, Dye.Gold];
        for (var i = 0; i < 1 + Math.Min(2, level / 3); i++)
            Stall(site, i == 0 ? 2.1f : i == 1 ? -2.4f : 2.3f, i == 0 ? 1.8f : i == 1 ? 2.1f : -2.2f, cloths[i]);
        site.Add(Wares.Barrel(), 0, 0.2f, 0.4f, 0, 0.9f).Add(Wares.Crate(Dye.Bread), 0.9f, 0.2f, -0.5f, 20, 0.9f);
        if (level >= 2)
            site.Add(Wares.Barrel(), 0.75f, 0.2f, 0.55f, 40, 0.8f).Add(Wares.Sack(Dye.Linen), -0.5f, 0.2f, 1.1f, 0, 0.7f);
        if (level >= 4) site.Add(Wares.Crate(Dye.Timber.Shade(0.2f)), 0.95f, 0.92f, -0.5f, 50, 0.75f);
        if (level >= 5)
            site.Add(Wares.Cart(), 0.2f, 0.2f, 2.6f, 200, 0.62f).Add(Wares.Crate(Dye.Bread), 0.2f, 0.8f, 2.6f, 20, 0.7f);
        if (level >= 7) site.Turret(-3.3f, 0.2f, -0.3f, 0.7f, 2.8f + level * 0.1f, hasFlag: true);
        // Scales above the door tell what is done here.
        var sign = 2.5f + level * 0.08f + (site.Style.Slim - 1) * 2;
        site.Box(-1.2f, sign, -0.3f, 1.3f, 0.1f, 0.1f, Dye.Gold);
        foreach (var x in new[] { -1.8f, -0.6f })
            site.Box(x, sign - 0.5f, -0.3f, 0.05f, 0.5f, 0.05f, Dye.Gold)
                .Round(x, sign - 0.62f, -0.3f, 0.2f, 0.14f, Dye.Gold, 1.5f, 8);
    }

    static void Stall(Site site, float x, float z, SKColor cloth)
    {
        foreach (var (dx, dz) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
            site.Box(x + dx * 1.05f, 0.2f, z + dz * 0.75f, 0.12f, dz > 0 ? 1.5f : 1.9f, 0.12f, Dye.Timber);
        for (var i = 0; i < 5; i++)
            site.Box(x - 1.06f + i * 0.53f, 1.78f, z, 0.53f, 0.12f, 2.1f, i % 2 == 0 ? cloth : Dye.Linen, 1, 0, 0, 14);
        site.Box(x, 0.2f, z + 0.3f, 2, 0.7f, 0.8f, Dye.Timber.Shade(0.15f));
        for (var i = 0; i < 4; i++)
            site.Box(x - 0.7f + i * 0.46f, 0.88f, z + 0.3f, 0.36f, 0.26f, 0.5f,
                i % 2 == 0 ? Dye.Madder : Dye.Wheat, 0.7f);
    }

    /// <summary>A long hall under two great swords, with a fire before it where armies gather.</summary>
    static void BattleHall(Site site, int level)
    {
        var s = site.Style;
        var tall = (2 + level * 0.12f) * s.Slim;
        site.Plot(8, 8, Dye.Soil.Mix(Dye.Path, 0.6f));
        site.Box(0, 0.2f, -1.5f, 6.4f, 0.4f, 4, s.Base)
            .Box(0, 0.6f, -1.5f, 5.8f, tall, 3.4f, s.Wall.Mix(Dye.Timber, 0.25f), s.Batter);
        site.Roof(0, 0.6f + tall, -1.5f, 5.8f * s.Batter, 3.4f * s.Batter, 2.2f);
        var front = -1.5f + 1.7f * (1 + s.Batter) / 2;
        site.Door(0, 0.6f, front + 0.06f, 1.3f, Math.Min(1.7f, tall - 0.4f));
        foreach (var x in new[] { -1.95f, 1.95f }) Shield(site, x, 0.6f + tall * 0.5f, front + 0.14f, 0.55f, s);
        foreach (var lean in new[] { -42, 42 })
            Sword(site, 0, 0.6f + tall + 0.5f, front + 0.75f, lean, 2.3f + level * 0.07f);
        site.Round(0, 0.2f, 2.5f, 0.95f, 0.3f, Dye.Stone, 0.9f, 8).Round(0, 0.5f, 2.5f, 0.4f, 0.4f, Dye.Iron, 1.7f, 8)
            .Ball(0, 0.75f, 2.5f, 0.95f, 0.6f + level * 0.06f, 0.95f, Dye.Ember, 0.45f, glows: true);
        for (var i = 0; i < Math.Min(4, 1 + level / 2); i++)
            site.Flag(i % 2 == 0 ? -3.4f : 3.1f, 0.2f, 1.2f + i / 2 * 1.9f, 2.8f, 1.3f, i % 2 == 0 ? Dye.Madder : s.Roof);
        if (level >= 6)
            foreach (var x in new[] { -3.2f, 3.2f }) site.Turret(x, 0.2f, -3, 0.75f, tall + 1.2f, hasFlag: level >= 9);
    }

    static void Shield(Model m, float x, float y, float z, float radius, RaceStyle s) =>
        m.Round(x, y, z, radius, 0.12f, s.Trim, 1, 10, 0, 0, 90)
        .Round(x, y, z + 0.1f, radius * 0.8f, 0.08f, s.Roof, 0.9f, 10, 0, 0, 90)
        .Ball(x, y - 0.15f, z + 0.16f, 0.3f, 0.3f, 0.2f, Dye.Gold);

    static void Sword(Model m, float x, float y, float z, float lean, float length)
    {
        var sword = new Model().Box(0, -length * 0.5f, 0, length * 0.1f, length * 0.78f, 0.08f, Dye.Silver, 0.9f)
            .Box(0, length * 0.26f, 0, length * 0.32f, length * 0.06f, 0.16f, Dye.Gold)
            .Box(0, length * 0.3f, 0, length * 0.07f, length * 0.17f, 0.12f, Dye.Bark)
            .Ball(0, length * 0.45f, 0, length * 0.1f, length * 0.1f, 0.2f, Dye.Gold);
        m.Add(sword.Tilted(lean), x, y, z);
    }
}
