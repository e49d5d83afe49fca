namespace Ostrevalde.Art;

// The wall around a town, in pieces whose outer side is the front.
public static partial class Buildings
{
    /// <summary>The length of a straight piece, and of each arm of a corner.</summary>
    public const float WallLength = 4;

    public static Model WallSegment(Race race, int level)
    {
        var site = new Site(race);
        Course(site, 0, 0, WallLength, 0, level);
        return site;
    }

    /// <summary>Goes on to the right and to the back.</summary>
    public static Model WallCorner(Race race, int level)
    {
        var site = new Site(race);
        Course(site, WallLength / 2, 0, WallLength, 0, level);
        Course(site, 0, -WallLength / 2, WallLength, -90, level);
        site.Box(0, 0, 0, 2.6f, WallHeight(site, level) + 0.3f, 2.6f, site.Style.Base, 0.94f);
        return site;
    }

    /// <summary>The threshold below the gatehouse.</summary>
    public static Model WallGate(Race race, int level)
    {
        var site = new Site(race);
        site.Box(0, 0, 0, 9, 0.12f, 3.4f, Dye.Path);
        foreach (var side in new[] { -1, 1 }) Course(site, side * 4.4f, 0, 1, 0, level);
        return site;
    }

    static float WallHeight(Site site, int level) => (1.9f + level * 0.14f) * (0.6f + site.Style.Slim * 0.4f);

    static void Course(Site site, float x, float z, float length, float turn, int level)
    {
        var s = site.Style;
        var tall = WallHeight(site, level);
        var wall = new Site(site.Race);
        Stretch(wall, 0, 0, length, tall);
        for (var at = -length / 2 + 0.5f; at < length / 2; at += 1) Merlon(wall, at, tall + 0.26f, 0.6f);
        if (length >= WallLength)
            wall.Box(0, tall * 0.3f, 0.72f, 0.8f, tall * 0.6f, 0.06f, s.Roof)
                .Box(0, tall * 0.5f, 0.76f, 0.36f, 0.36f, 0.05f, s.Flag, 1, 0, 45);
        site.Add(wall, x, 0, z, turn);
    }
}
