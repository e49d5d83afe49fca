namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Quest
    {
        public static readonly Method
            Get = new(1501, GET, "/quest/status"),
            Claim = new(1502, POST, "/quest/claim/{0}"),
            GetRecurring = new(1503, GET, "/quest/recurring"),
            CompleteDaily = new(1504, POST, "/quest/recurring/complete/daily"),
            CompleteWeekly = new(1505, POST, "/quest/recurring/complete/weekly"),
            ClaimRewardDaily = new(1506, POST, "/quest/recurring/claim/daily"),
            ClaimRewardWeekly = new(1507, POST, "/quest/recurring/claim/weekly"),
            DebugResetAllType = new(1594, POST, "/debug/quest/{0}/reset/all"),
            DebugResetMain = new(1595, POST, "/debug/quest/main/reset/one"),
            DebugResetDaily = new(1596, POST, "/debug/quest/daily/reset/one"),
            DebugResetWeekly = new(1597, POST, "/debug/quest/weekly/reset/one"),
            DebugChangeDaily = new(1598, POST, "/debug/quest/daily/change"),
            DebugChangeWeekly = new(1599, POST, "/debug/quest/weekly/change");
    }
}

partial class Topics
{
    public static readonly Topic
        StatisticChange = new(null, "STATISTIC"),
        DailyStatChange = new(null, "QUEST_DAILY"),
        WeeklyStatChange = new(null, "QUEST_WEEKLY");
}
