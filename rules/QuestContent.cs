using Ostrevalde.Rules.Wire;

namespace Ostrevalde.Rules;

public enum QuestType { Main, Daily, Weekly }

public enum QuestObjectiveType
{
    BuildingConstructed, ResearchUnlocked, Statistic, GuildJoined,
    LocalStatistic, LevelReached, HeroesOwned, QuestsCompleted,
}

/// <summary>A quest with its tiers, each a further step to the same goal.</summary>
/// <param name="category">What kind of thing it is about; the server is asked for its rewards by this name.</param>
/// <param name="objectiveTarget">A building, a technology, a statistic or a rank, depending on the objective.</param>
public sealed record QuestContent(string id, QuestType questType, string category, QuestObjectiveType objectiveType,
    string? objectiveTarget, QuestContent.Tier[] tiers)
{
    /// <param name="rewardPoints">Of a daily or weekly tier.</param>
    /// <param name="totalMight">Of the quest up to this tier.</param>
    public sealed record Tier(int objectiveCount, ItemStack[] rewards, int rewardPoints, int might, int totalMight,
        int exp, int sortOrder);

    public int MaxTier => tiers.Length - 1;

    /// <summary>The tier to work on for who has completed so many; the last one for who has completed all.</summary>
    public int ClampTier(int completed) => Math.Clamp(completed, 0, MaxTier);

    public int PointsOf(int completed) => tiers.Take(completed).Sum(tier => tier.rewardPoints);

    public int MightOf(int completed) => completed < 1 ? 0 : tiers[ClampTier(completed - 1)].totalMight;
}
