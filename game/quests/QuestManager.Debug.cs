using Ostrevalde.Rules;

namespace Ostrevalde.Game.Quests;

/// <summary>What the developers' console changes.</summary>
partial class QuestManager
{
    /// <param name="id">A quest, or a prize.</param>
    public void DebugResetQuest(string id)
    {
        if ((GetQuest(id)?.content.questType ?? GetPointReward(id)?.type) is not { } type) return;
        var method = type switch
        {
            QuestType.Daily => ServerMethods.Quest.DebugResetDaily,
            QuestType.Weekly => ServerMethods.Quest.DebugResetWeekly,
            _ => ServerMethods.Quest.DebugResetMain,
        };
        Cheat(method, new(id), Load);
    }

    public void DebugChangeQuestValue(string id, int value)
    {
        if (GetQuest(id)?.content.questType is not { } type || type == QuestType.Main) return;
        var isDaily = type == QuestType.Daily;
        Cheat(isDaily ? ServerMethods.Quest.DebugChangeDaily : ServerMethods.Quest.DebugChangeWeekly,
            new(id, value), Load);
    }

    public void DebugResetAllQuests(QuestType type) =>
        Cheat(ServerMethods.Quest.DebugResetAllType.At(type.ToString().ToLowerInvariant()), Load);

    /// <summary>The day ends in ten seconds, the week in thirty; the server knows nothing of it.</summary>
    public void DebugShortenRecurringReset()
    {
        dailyStatus.resetTime = GameTime.UtcNow.AddSeconds(10);
        weeklyStatus.resetTime = GameTime.UtcNow.AddSeconds(30);
        ScheduleRecurringReset();
    }
}
