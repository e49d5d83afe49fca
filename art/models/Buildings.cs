namespace Ostrevalde.Art;

/// <summary>
/// The buildings of a town, each one function for all five races. Levels run from 1 to 10 and change the outline, not
/// only the size.
/// </summary>
/// <remarks>A plot is 8 x 8, that of the castle 16 x 16. The front looks towards +z.</remarks>
public static partial class Buildings
{
    public const int Levels = 10;
    public const float PlotSize = 8, CastlePlotSize = 16;

    static readonly Dictionary<string, Action<Site, int>> all = new()
    {
        ["castle"] = Castle, ["wall"] = Gatehouse, ["watchtower"] = Watchtower, ["vault"] = (site, level) =>
            Vault(site, level, isOpen: false),
        ["farm"] = Farm, ["logging_camp"] = LoggingCamp, ["quarry"] = Quarry, ["mines"] = Mines, ["gold_mine"] = GoldMine,
        ["infirmary"] = Infirmary, ["barracks"] = Barracks, ["academy"] = Academy,
        ["embassy"] = Embassy, ["trading_post"] = TradingPost, ["battle_hall"] = BattleHall,
    };

    public static IEnumerable<string> Ids => all.Keys;

    public static Model Of(string id, Race race, int level)
    {
        var site = new Site(race);
        all[id](site, Math.Clamp(level, 1, Levels));
        return site;
    }

    // Hall, two towers, four towers, a tall middle, at last a gatehouse; every second level also raises the walls and
    // fills the yard.
    static void Castle(Site site, int level)
    {
        var s = site.Style;
        var age = (level + 1) / 2;
        var late = level % 2 == 0 ? 1 : 0;
        float wide = 6.6f + age * 0.75f, deep = wide * 0.82f, tall = (3.2f + age * 0.75f + late * 0.5f) * s.Slim;
        site.Round(0, 0, 0.5f, 8.2f, 0.2f, Dye.Path, 0.98f, 10);
        site.Box(0, 0, 0, wide + 2.6f, 0.8f, deep + 3.2f, s.Base, 0.95f).Box(0, 0.8f, 0, wide, tall, deep, s.Wall, s.Batter);
        site.Roof(0, 0.8f + tall, 0, wide * s.Batter, deep * s.Batter, 3);
        site.Box(0, 0.5f + tall, 0, wide * s.Batter + 0.3f, 0.35f, deep * s.Batter + 0.3f, s.Trim);

        var front = deep * (1 + s.Batter) / 4 + 0.03f;
        var side = wide * (1 + s.Batter) / 4 + 0.03f;
        site.Door(0, 0.8f, deep / 2 + 0.02f, 1.9f, 2.6f);
        foreach (var x in new[] { -2, 2 }) site.Window(x, 0.8f + tall * 0.55f, front, 0.6f, 1.1f);
        foreach (var z in new[] { -1.5f, 1.5f }) site.Window(side, 0.8f + tall * 0.55f, z, 0.6f, 1.1f, 90);
        site.Box(0, 0.8f + tall * 0.56f, front, 1.2f, tall * 0.34f, 0.1f, s.Roof)
            .Box(0, 0.8f + tall * 0.66f, front + 0.05f, 0.5f, 0.5f, 0.08f, s.Flag, 1, 0, 45);

        var x1 = wide / 2 + 0.2f;
        var z1 = deep / 2 + 0.2f;
        (float X, float Z)[] corners = [(-x1, z1), (x1, z1), (x1, -z1), (-x1, -z1)];
        foreach (var (x, z) in corners.Take(age switch { 1 => late, 2 => 2 + late, _ => 4 }))
            site.Turret(x, 0.5f, z, 1.15f, tall + 0.8f + age * 0.3f, hasFlag: age >= 4 && z > 0);
        if (age >= 4)
            site.Turret(0, 0.8f + tall, -wide * 0.12f, 1.6f, (0.9f + age * 0.75f + late * 0.4f) * s.Slim, hasFlag: true);
        if (age >= 5)
        {
            site.House(0, 0.3f, deep / 2 + 1.3f, 3.6f, 2.8f, 2.2f, isGate: true);
            site.Box(0, 0, deep / 2 + 1.6f, 5.4f, 0.4f, 4.4f, s.Base, 0.96f);
        }
        Yard(site, level);
    }

    static void Yard(Site site, int level)
    {
        site.Add(Nature.Bush(Dye.Leaf), -6.4f, 0.1f, 4.2f).Add(Nature.Bush(Dye.Leaf), 6.2f, 0.1f, 4.6f, 80);
        foreach (var x in new[] { -2.2f, 2.2f }) site.Lantern(x, 0.1f, 6.8f, 1.7f);
        if (level < 3) site.Add(Wares.Cart(), 4.6f, 0.1f, 5.6f, 240, 0.8f);
        if (level >= 4) site.Add(Nature.Oak(Dye.Leaf), -6.3f, 0.1f, -2.6f, 0, 0.9f);
        if (level >= 6) site.Add(Nature.Oak(Dye.Leaf), 6.6f, 0.1f, -1.8f, 50, 0.8f);
    }

    /// <summary>A gate with a stretch of wall: higher, then with towers, then with a house above the gate.</summary>
    static void Gatehouse(Site site, int level)
    {
        var s = site.Style;
        var tall = (2.1f + level * 0.16f) * (0.6f + s.Slim * 0.4f);
        site.Plot(8, 5, Dye.Path);
        foreach (var x in new[] { -2.9f, 2.9f })
        {
            Stretch(site, x, 0.2f, 2.2f, tall);
            foreach (var side in new[] { -0.3f, 0.3f }) Merlon(site, x + side * 2.2f, 0.2f + tall + 0.26f, 0.6f);
        }
        site.Box(0, 0.2f, 0, 3.6f, tall + 0.7f, 2.2f, s.Wall, 0.98f).Box(0, tall + 0.9f, 0, 3.9f, 0.3f, 2.5f, s.Base);
        site.Door(0, 0.2f, 1.06f, 1.7f, tall * 0.72f);
        for (var i = 0; i < 3; i++) site.Box(-0.5f + i * 0.5f, 0.3f, 1.3f, 0.1f, tall * 0.66f, 0.06f, Dye.Iron);
        if (level >= 7) site.Roof(0, tall + 1.2f, 0, 3, 1.9f, 1.7f);
        else foreach (var x in new[] { -1.3f, 0, 1.3f })
            site.Box(x, tall + 1.2f, 0.95f, 0.7f, 0.6f, 0.5f, s.Base.Shade(0.1f));
        if (level >= 4)
            foreach (var x in new[] { -1.9f, 1.9f })
                site.Turret(x, 0.2f, 0.7f, 0.8f, tall + 0.7f + level * 0.08f, hasFlag: level >= 9);
        else site.Flag(-1.5f, tall + 1.2f, -0.8f, 1.6f);
    }

    /// <summary>A piece of wall without its merlons.</summary>
    static void Stretch(Site site, float x, float y, float width, float tall)
    {
        var s = site.Style;
        site.Box(x, y, 0, width, tall * 0.3f, 1.7f, s.Base)
            .Box(x, y + tall * 0.3f, 0, width, tall * 0.7f, 1.4f, s.Wall.Mix(s.Base, 0.45f))
            .Box(x, y + tall, 0, width, 0.26f, 1.7f, s.Base);
    }

    static void Merlon(Site site, float x, float y, float z)
    {
        var s = site.Style;
        if (s.RoofKind is RoofKind.Hide or RoofKind.Spire) site.Round(x, y, z, 0.3f, 1.1f, s.Trim, 0, 5);
        else site.Box(x, y, z, 0.75f, 0.55f, 0.45f, s.Base.Shade(0.1f));
    }

    static void Watchtower(Site site, int level)
    {
        var s = site.Style;
        var tall = (3.2f + level * 0.42f) * s.Slim;
        site.Round(0, 0, 0, 2.6f, 0.3f, Dye.Path, 0.95f, 8)
            .Round(0, 0.2f, 0, 1.9f, 0.7f, s.Base, 0.9f, s.Sides == 4 ? 8 : s.Sides);
        site.Round(0, 0.9f, 0, 1.4f, tall, s.Wall, s.Batter * 0.9f, s.Sides == 4 ? 8 : s.Sides);
        site.Door(0, 0.8f, 1.24f, 0.8f, 1.3f);
        site.Window(0, 0.9f + tall * 0.6f, 1.25f * s.Batter, 0.4f, 0.8f);
        // The platform from which the guard looks out, with a fire that warns the town.
        var top = 0.9f + tall;
        site.Round(0, top, 0, 1.25f, 0.5f, s.Trim, 1.5f, 8).Round(0, top + 0.5f, 0, 1.9f, 0.22f, s.Base, 1, 8);
        for (var i = 0; i < 8; i += level >= 5 ? 1 : 2)
        {
            var angle = (i + 0.5f) * MathF.Tau / 8;
            site.Box(MathF.Sin(angle) * 1.65f, top + 0.7f, MathF.Cos(angle) * 1.65f, 0.5f, 0.45f, 0.3f,
                s.Base.Shade(0.12f), 1, angle * 180 / MathF.PI);
        }
        if (level < 4)
        {
            site.Round(0, top + 0.7f, 0, 0.3f, 0.6f, Dye.Iron, 1.6f, 6)
                .Ball(0, top + 1.2f, 0, 0.8f, 0.9f, 0.8f, Dye.Ember, 0.4f, glows: true);
            return;
        }
        foreach (var (x, z) in new[] { (-0.8f, 0.8f), (0.8f, 0.8f), (0.8f, -0.8f), (-0.8f, -0.8f) })
            site.Round(x, top + 0.7f, z, 0.12f, 1.4f, s.Trim, 1, 5);
        site.Ball(0, top + 0.8f, 0, 0.7f, 0.8f, 0.7f, Dye.Ember, 0.4f, glows: true);
        site.Round(0, top + 2.1f, 0, 1.7f, 1.3f + s.Slim * 0.6f, s.Roof, 0, 8);
        if (level >= 7) site.Flag(0, top + 3.2f + s.Slim * 0.6f, 0, 1.5f);
    }

    /// <summary>A strongroom of heavy stone with a round iron door; gold shows how full it is.</summary>
    static void Vault(Site site, int level, bool isOpen)
    {
        var s = site.Style;
        var (wide, tall) = VaultSize(level);
        site.Plot(8, 7.4f, Dye.Path);
        site.Box(0, 0.2f, -0.5f, wide + 0.8f, 0.5f, wide * 0.85f + 0.8f, s.Base)
            .Box(0, 0.7f, -0.5f, wide, tall, wide * 0.85f, Dye.Stone.Mix(s.Wall, 0.35f), 0.9f);
        site.Box(0, 0.7f + tall, -0.5f, wide * 0.96f, 0.35f, wide * 0.82f, s.Base);
        site.Round(0, 1.05f + tall, -0.5f, wide * 0.36f, 0.7f + level * 0.07f, s.Roof, 0.7f, 8)
            .Round(0, 1.75f + tall + level * 0.07f, -0.5f, wide * 0.25f, 0.5f, s.Roof.Shade(0.1f), 0.3f, 8);
        var hinge = VaultHinge(level);
        var front = wide * 0.425f - 0.5f;
        foreach (var x in new[] { -0.44f, 0.44f }) site.Box(x * wide, 0.7f, front - 0.15f, 0.5f, tall, 0.5f, s.Trim, 0.92f);
        site.Round(0, hinge.Y, hinge.Z - 0.2f, 1.12f, 0.42f, Dye.Slate, 1, 10, 0, 0, 90)
            .Round(0, hinge.Y, hinge.Z + 0.2f, 0.86f, 0.04f, Dye.Dark, 1, 10, 0, 0, 90)
            .Ball(0, hinge.Y - 0.8f, hinge.Z + 0.2f, 1.2f, 0.75f, 0.4f, Dye.Gold, 0.3f, glows: true);
        if (!isOpen) site.Add(VaultDoor(), hinge.X, hinge.Y, hinge.Z);
        if (level >= 3) site.Add(Wares.Coins(6), 2.2f, 0.2f, 2.6f, 0, 0.62f);
        if (level >= 5) site.Add(Wares.Chest(Dye.Timber, Dye.Gold, isOpen: true), -2.2f, 0.2f, 2.9f, 15, 0.8f);
        if (level >= 7) site.Add(Wares.Coins(6), 3.1f, 0.2f, 1.7f, 70, 0.72f);
        if (level >= 9)
            foreach (var x in new[] { -1, 1 })
                site.Turret(x * wide * 0.5f, 0.3f, -0.5f - wide * 0.4f, 0.7f, tall + 1.3f, hasFlag: true);
    }

    /// <summary>The strongroom without its door, which turns around a hinge.</summary>
    public static Model OpenVault(Race race, int level)
    {
        var site = new Site(race);
        Vault(site, level, isOpen: true);
        return site;
    }

    public static Vector3 VaultHinge(int level)
    {
        var (wide, tall) = VaultSize(level);
        return new(-0.95f, 0.75f + tall * 0.5f, wide * 0.425f - 0.6f);
    }

    static (float Wide, float Tall) VaultSize(int level) => (4.6f + level * 0.14f, 2.3f + level * 0.1f);

    public static Model VaultDoor()
    {
        var door = new Model().Round(0.95f, 0, 0.22f, 0.95f, 0.28f, Dye.Iron, 1, 10, 0, 0, 90)
            .Round(0.95f, 0, 0.46f, 0.3f, 0.14f, Dye.Gold, 1, 8, 0, 0, 90);
        foreach (var turn in new[] { 0, 60, 120 }) door.Box(0.95f, -0.06f, 0.53f, 1.3f, 0.12f, 0.08f, Dye.Gold, 1, 0, turn);
        return door;
    }
}
