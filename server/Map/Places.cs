namespace Ostrevalde.Server.Map;

/// <summary>Where castles may stand.</summary>
static class Places
{
    const int Edge = 120, Between = 8, Middle = Edge / 2;

    static readonly int[][] castles =
    [
        .. from x in Enumerable.Range(1, Edge / Between - 1)
           from y in Enumerable.Range(1, Edge / Between - 1)
           orderby double.Hypot(x * Between - Middle, y * Between - Middle)
           select new[] { x * Between, y * Between },
    ];

    /// <summary>The free one nearest to the middle.</summary>
    public static int[] Free(IEnumerable<Player> players)
    {
        var taken = players.Select(player => (player.Castle[0], player.Castle[1])).ToHashSet();
        return Refuse.IfNull(castles.FirstOrDefault(place => !taken.Contains((place[0], place[1]))), "no free place", "KingdomFull");
    }
}
