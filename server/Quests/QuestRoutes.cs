namespace Ostrevalde.Server.Quests;

static class QuestRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.Player(1501, "GET /quest/status", Status);
        routes.Player(1502, "POST /quest/claim/{category}");
        routes.Player(1503, "GET /quest/recurring", Recurring);
        routes.Player(1504, "POST /quest/recurring/complete/daily");
        routes.Player(1505, "POST /quest/recurring/complete/weekly");
        routes.Player(1506, "POST /quest/recurring/claim/daily");
        routes.Player(1507, "POST /quest/recurring/claim/weekly");
        routes.Debug(1594, "POST /debug/quest/{kind}/reset/all");
        routes.Debug(1595, "POST /debug/quest/main/reset/one");
        routes.Debug(1596, "POST /debug/quest/daily/reset/one");
        routes.Debug(1597, "POST /debug/quest/weekly/reset/one");
        routes.Debug(1598, "POST /debug/quest/daily/change");
        routes.Debug(1599, "POST /debug/quest/weekly/change");
    }

    static Answer Status(Call call) => Answer.Ok(new { main = Array.Empty<object>() });

    static Answer Recurring(Call call) => Answer.Ok(new
    {
        daily = Array.Empty<object>(), weekly = Array.Empty<object>(), dailyTime = Resets.NextDaily(call.Now), weeklyTime = Resets.NextWeekly(call.Now),
    });
}
