namespace Ostrevalde.Game.Store;

/// <summary>A quest with its tiers, each a further step to the same goal.</summary>
public sealed class QuestContent
{
    public sealed class Tier
    {
        public int objectiveCount;
        public ItemStack[] rewards = [];

        /// <summary>Points of a daily or weekly tier.</summary>
        public int rewardPoints;

        /// <summary>Might of this tier, and of the quest up to it.</summary>
        public int might, totalMight;
        public int exp, sortOrder = 10000;
    }

    public string id = "", category = "";
    public QuestType questType;
    public QuestObjectiveType objectiveType;

    /// <summary>A building, a technology, a statistic or a rank, depending on the objective.</summary>
    public string? objectiveTarget;
    public Tier[] tiers = [];
}

/// <summary>What the points of a day or a week bring.</summary>
public sealed record QuestPointRewardContent(string id, int reqPoints, ItemStack[] reward);
