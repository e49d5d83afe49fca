namespace Ostrevalde.Server.Research;

static class ResearchRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Research.Status, Status);
        routes.On(ServerMethods.Research.Start);
        routes.On(ServerMethods.Research.Shorten);
        routes.On(ServerMethods.Research.Cancel);
        routes.On(ServerMethods.Research.DebugChangeLevel);
        routes.On(ServerMethods.Research.DebugUnlockAll);
        routes.On(ServerMethods.Research.DebugLocKAll);
        routes.On(ServerMethods.Research.DebugGetEffects);
    }

    static Answer Status(Call call) =>
        Answer.Ok(new { unlocked = call.Player.Research.Unlocked.Select(technology => new { technology_id = technology.Key, technology_lvl = technology.Value }) });
}
