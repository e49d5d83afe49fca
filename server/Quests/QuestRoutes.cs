namespace Ostrevalde.Server.Quests;

static class QuestRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Quest.Get, Status);
        routes.On(ServerMethods.Quest.Claim);
        routes.On(ServerMethods.Quest.GetRecurring, Recurring);
        routes.On(ServerMethods.Quest.CompleteDaily);
        routes.On(ServerMethods.Quest.CompleteWeekly);
        routes.On(ServerMethods.Quest.ClaimRewardDaily);
        routes.On(ServerMethods.Quest.ClaimRewardWeekly);
        routes.On(ServerMethods.Quest.DebugResetAllType);
        routes.On(ServerMethods.Quest.DebugResetMain);
        routes.On(ServerMethods.Quest.DebugResetDaily);
        routes.On(ServerMethods.Quest.DebugResetWeekly);
        routes.On(ServerMethods.Quest.DebugChangeDaily);
        routes.On(ServerMethods.Quest.DebugChangeWeekly);
    }

    static Answer Status(Call call) => Answer.Ok(new { main = Array.Empty<object>() });

    static Answer Recurring(Call call) => Answer.Ok(new
    {
        daily = Array.Empty<object>(), weekly = Array.Empty<object>(), dailyTime = Resets.NextDaily(call.Now),
            weeklyTime = Resets.NextWeekly(call.Now),
    });
}
