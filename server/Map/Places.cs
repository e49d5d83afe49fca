namespace Ostrevalde.Server.Map;

/// <summary>Where castles may stand: every eight tiles, and every fourth place is kept for players, so that each of them has neighbours on all sides.</summary>
static class Places
{
    public const int Edge = 120;

    const int Between = 8, Middle = Edge / 2, Outskirts = 2 * Between;

    static readonly int[][] all =
        [.. from x in Enumerable.Range(1, Edge / Between - 1) from y in Enumerable.Range(1, Edge / Between - 1) select new[] { x * Between, y * Between }];

    static readonly int[][] forPlayers = [.. all.OrderBy(place => !IsKept(place)).ThenBy(FromMiddle)];

    public static IEnumerable<int[]> Neighbours => all.Where(place => !IsKept(place) && place.All(part => part is >= Outskirts and <= Edge - Outskirts));

    public static double FromMiddle(int[] place) => double.Hypot(place[0] - Middle, place[1] - Middle);

    /// <summary>The free one nearest to the middle.</summary>
    public static int[] Free(IEnumerable<Player> players)
    {
        var taken = players.Where(player => player.Kingdom == "k1").Select(player => (player.Castle[0], player.Castle[1])).ToHashSet();
        return Refuse.IfNull(forPlayers.FirstOrDefault(place => !taken.Contains((place[0], place[1]))), "no free place", "KingdomFull");
    }

    static bool IsKept(int[] place) => place.All(part => part / Between % 2 == 0);
}
