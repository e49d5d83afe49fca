namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Quest
    {
        public static readonly Method<QuestStatusResponse> Get = new(1501, GET, "/quest/status");

        /// <summary>The place is the quest's category.</summary>
        public static readonly Method<QuestRequest, QuestClaimResponse> Claim = new(1502, POST, "/quest/claim/{0}");

        public static readonly Method<RecurringQuestStatusResponse> GetRecurring = new(1503, GET, "/quest/recurring");
        public static readonly Method<QuestRequest, Nothing>
            CompleteDaily = new(1504, POST, "/quest/recurring/complete/daily", status: 204),
            CompleteWeekly = new(1505, POST, "/quest/recurring/complete/weekly", status: 204);
        public static readonly Method<QuestRequest, QuestClaimResponse>
            ClaimRewardDaily = new(1506, POST, "/quest/recurring/claim/daily"),
            ClaimRewardWeekly = new(1507, POST, "/quest/recurring/claim/weekly");

        public static readonly Method<Nothing> DebugResetAllType = new(1594, POST, "/debug/quest/{0}/reset/all", status: 204);
        public static readonly Method<DebugQuestRequest, Nothing>
            DebugResetMain = new(1595, POST, "/debug/quest/main/reset/one", status: 204),
            DebugResetDaily = new(1596, POST, "/debug/quest/daily/reset/one", status: 204),
            DebugResetWeekly = new(1597, POST, "/debug/quest/weekly/reset/one", status: 204),
            DebugChangeDaily = new(1598, POST, "/debug/quest/daily/change", status: 204),
            DebugChangeWeekly = new(1599, POST, "/debug/quest/weekly/change", status: 204);
    }
}

partial class Topics
{
    public static readonly Topic<QuestProgressMessage>
        DailyStatChange = new(null, "QUEST_DAILY"),
        WeeklyStatChange = new(null, "QUEST_WEEKLY");
}

/// <summary>A quest or a prize.</summary>
public sealed record QuestRequest(string id);

public sealed record QuestStatusResponse(QuestResponse[] main);

/// <param name="tier">How many tiers have been claimed.</param>
public sealed record QuestResponse(string id, int tier);

public sealed record QuestClaimResponse(ItemStackResponse[]? rewards);

/// <param name="dailyTime">When the next day begins.</param>
public sealed record RecurringQuestStatusResponse(RecurringQuestResponse[] daily, RecurringQuestResponse[] weekly,
    DateTime dailyTime, DateTime weeklyTime);

/// <param name="questId">A quest or a prize.</param>
/// <param name="amount">What the quest has counted; 1 for a claimed prize.</param>
public sealed record RecurringQuestResponse(string questId, int tier, float amount);

/// <param name="value">How much has been added.</param>
public sealed record QuestProgressMessage(string questId, float value);

public sealed record DebugQuestRequest(string questId, int value = 0);
