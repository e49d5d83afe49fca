namespace Ostrevalde.Rules;

public static class Campaign
{
    /// <summary>A stage opens with one star of the stage before; a hard one also
    /// needs all stars of its normal twin.</summary>
    public const int StarsToGoOn = 1, MostStars = 3;

    /// <param name="limit">Entries a day; 0 without a limit.</param>
    public static int EntriesLeft(int limit, int used) => limit <= 0 ? int.MaxValue : limit - used;

    /// <summary>Milestones are claimed one after the other.</summary>
    /// <param name="milestones">The stars that each one needs.</param>
    public static bool CanClaim(IReadOnlyList<int> milestones, int claimed, int stars) =>
        claimed < milestones.Count && stars >= milestones[claimed];
}
