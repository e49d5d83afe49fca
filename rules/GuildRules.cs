namespace Ostrevalde.Rules;

/// <summary>What guilds go by.</summary>
public static class GuildRules
{
    public const int Newcomer = 1, Deputy = 4, Leader = 5, LongestMessage = 130;

    /// <summary>So many may help somebody whose embassy doesn't stand yet.</summary>
    const int LeastHelps = 5;

    /// <param name="isConstruction">Otherwise research.</param>
    public static int HelpLimit(bool isConstruction, Bonuses bonuses) =>
        Math.Max(LeastHelps, (int)bonuses.Buildings(
            isConstruction ? BuildingStat.HelpForBuildings : BuildingStat.HelpForResearch));

    /// <summary>Whether the leader has been away for so long that a member may
    /// take his place. High ranks wait less.</summary>
    /// <param name="idle">Seconds since the leader was last seen.</param>
    public static bool CanTakeOver(int idle, int rank, int shortTime, int shortRank, int longTime) =>
        idle > (rank >= shortRank ? shortTime : longTime);

    /// <summary>A guild that shrinks to the threshold has only some days left. Further losses don't shorten them.</summary>
    public static bool BeginsToDisband(int before, int now, int threshold) => before > threshold && now <= threshold;

    /// <summary>A gift's type may say more than what it holds, as in "easter_gift_rare".</summary>
    public static T? FindGift<T>(this IEnumerable<T> gifts, Func<T, string> idOf, string type) =>
        gifts.FirstOrDefault(gift => type.EndsWith(idOf(gift), StringComparison.Ordinal));
}
