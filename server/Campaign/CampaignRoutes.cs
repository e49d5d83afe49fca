namespace Ostrevalde.Server.Campaign;

static class CampaignRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Campaign.Get, Progress);
        routes.On(ServerMethods.Campaign.StageAttempt);
        routes.On(ServerMethods.Campaign.StageAuto);
        routes.On(ServerMethods.Campaign.ChapterClaim);
        routes.On(ServerMethods.Campaign.DebugResetAll);
        routes.On(ServerMethods.Campaign.DebugResetChapters);
        routes.On(ServerMethods.Campaign.DebugResetStages);
        routes.On(ServerMethods.Campaign.DebugUnlockStage);
        routes.On(ServerMethods.Campaign.DebugForceStage);
    }

    static Answer Progress(Call call) => Answer.Ok(new { stages = Array.Empty<object>(), chapters = Array.Empty<object>(), entryTs = Resets.LastDaily(call.Now) });
}
