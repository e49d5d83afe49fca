using Ostrevalde.Rules.Land;

namespace Ostrevalde.Server.Map;

/// <summary>Where castles may stand. Some sites are kept for players, so that
/// each of them has neighbours on all sides.</summary>
static class Places
{
    const int NeighboursAtHome = 108;
    const double Sight = 14;

    /// <summary>All sites, from the middle outwards.</summary>
    public static readonly int[][] All = [.. KingdomLand.Sites.Select(site => new[] { site.X, site.Y }).OrderBy(FromMiddle)];

    static readonly int[][] forPlayers = ChooseForPlayers();

    public static readonly int[][] ForNeighbours = [.. All.Except(forPlayers).Take(NeighboursAtHome)];

    /// <summary>The land takes a moment to be laid out. Best before somebody waits for it.</summary>
    public static void Prepare() => _ = All.Length;

    public static double FromMiddle(int[] place) => Distance(place, [KingdomLand.Edge / 2, KingdomLand.Edge / 2]);

    public static double Distance(int[] one, int[] other) => double.Hypot(one[0] - other[0], one[1] - other[1]);

    /// <summary>How near a straight way passes by a place.</summary>
    public static double FromWay(int[] place, int[] from, int[] to)
    {
        var (x, y) = (to[0] - from[0], to[1] - from[1]);
        var along = Math.Clamp(((place[0] - from[0]) * x + (place[1] - from[1]) * y) / Math.Max(x * x + y * y, 1.0), 0, 1);
        return double.Hypot(from[0] + along * x - place[0], from[1] + along * y - place[1]);
    }

    public static int[] Nearest(int[] place) => All.MinBy(site => Distance(site, place))!;

    /// <summary>The free site of a kingdom that is nearest to the middle; none when it is full.</summary>
    public static int[]? Free(World world, string kingdom) =>
        forPlayers.Concat(All.Except(forPlayers)).FirstOrDefault(site => world.Fields.LookAt(kingdom, site) is null);

    static int[][] ChooseForPlayers()
    {
        var chosen = new List<int[]>();
        foreach (var site in All)
            if (chosen.All(other => Distance(site, other) > Sight)) chosen.Add(site);
        return [.. chosen];
    }
}
