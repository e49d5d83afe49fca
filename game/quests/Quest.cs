using Ostrevalde.Rules;

namespace Ostrevalde.Game.Quests;

/// <summary>How far the player has come with a quest.</summary>
public sealed class Quest(QuestContent content)
{
    public readonly QuestContent content = content;

    /// <summary>How many tiers he has claimed or completed: the index of the one to work on now.</summary>
    public int CurrentTier;

    /// <summary>What counts for the current tier.</summary>
    public int CurrCount;

    public string Id => content.id;
    public int MaxTier => content.MaxTier;
    public bool IsFinished => CurrentTier > MaxTier;
    public int ClampedTier => content.ClampTier(CurrentTier);
    public QuestContent.Tier Tier => content.tiers[ClampedTier];
    public int ReqCount => Tier.objectiveCount;
    public int SortOrder => Tier.sortOrder;
    public bool IsClaimable => !IsFinished && CurrCount >= ReqCount;

    /// <summary>How many further tiers are reached already.</summary>
    public int GetClaimableCount() => content.tiers.Skip(CurrentTier).Count(tier => tier.objectiveCount <= CurrCount);

    /// <summary>What the current tier asks for.</summary>
    public string Describe() =>
        LocalizationHandler.GetQuestObjectiveDescription(content.objectiveType, content.objectiveTarget, ReqCount);

    public void Reset() => CurrentTier = CurrCount = 0;
}
