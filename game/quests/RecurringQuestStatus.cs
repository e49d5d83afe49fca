using Ostrevalde.Rules;

namespace Ostrevalde.Game.Quests;

/// <summary>What the points of a day or a week bring.</summary>
public sealed record QuestPointRewardContent(string id, int reqPoints, ItemStack[] reward);

public sealed class QuestPointReward(QuestPointRewardContent content, QuestType type)
{
    public readonly QuestPointRewardContent content = content;
    public readonly QuestType type = type;
    public bool IsClaimed;

    /// <summary>The points of the day or the week.</summary>
    public int CurrCount;

    public string Id => content.id;
    public int ReqCount => content.reqPoints;
    public bool IsClaimable => !IsClaimed && CurrCount >= ReqCount;

    public void Reset()
    {
        IsClaimed = false;
        CurrCount = 0;
    }
}

/// <summary>The quests of a day or a week, with their points and prizes.</summary>
public sealed class RecurringQuestStatus(QuestType type, TimeSpan period)
{
    public int points { get; private set; }

    /// <summary>When all of it begins anew.</summary>
    public DateTime resetTime { get; set; }
    public List<Quest> quests { get; private set; } = [];
    public List<QuestPointReward> pointRewards { get; private set; } = [];

    public DateTime Began => resetTime - period;
    public bool IsOver => resetTime < GameTime.UtcNow;

    public void Prepare(IEnumerable<QuestContent> content, IEnumerable<QuestPointRewardContent> rewards)
    {
        quests = [.. content.Select(quest => new Quest(quest))];
        pointRewards = [.. rewards.Select(reward => new QuestPointReward(reward, type))];
    }

    public void Load(RecurringQuestResponse[] entries, DateTime newReset)
    {
        Clear();
        foreach (var entry in entries) Load(entry);
        resetTime = newReset;
        RefreshPoints();
    }

    void Load(RecurringQuestResponse entry)
    {
        if (pointRewards.Find(reward => reward.Id == entry.questId) is { } reward)
        {
            reward.IsClaimed = entry.amount >= 1;
            return;
        }
        if (quests.Find(quest => quest.Id == entry.questId) is not { } quest) return;
        quest.CurrentTier = entry.tier;
        quest.CurrCount = MathfHelper.ClampToInt(entry.amount);
    }

    public void RefreshPoints() => SetPoints(quests.Sum(quest => quest.content.PointsOf(quest.CurrentTier)));

    /// <summary>A new day or week. After a long sleep there may be several to make up for, one after the other.</summary>
    public void Reset()
    {
        Clear();
        SetPoints(0);
        resetTime += period;
    }

    public void Clear()
    {
        foreach (var quest in quests) quest.Reset();
        foreach (var reward in pointRewards) reward.Reset();
    }

    void SetPoints(int value)
    {
        points = value;
        foreach (var reward in pointRewards) reward.CurrCount = value;
    }
}
