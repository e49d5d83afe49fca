namespace Ostrevalde.Server.Research;

static class ResearchRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.Player(701, "GET /research", Status);
        routes.Player(702, "POST /research/start");
        routes.Player(703, "POST /research/speedup/{id}");
        routes.Player(704, "POST /research/cancel/{id}");
        routes.Debug(796, "POST /debug/change/technology");
        routes.Debug(797, "POST /debug/perks/unlock/all");
        routes.Debug(798, "POST /debug/perks/reset/all");
        routes.Debug(799, "GET /debug/perks/all");
    }

    static Answer Status(Call call) =>
        Answer.Ok(new { unlocked = call.Player.Research.Unlocked.Select(technology => new { technology_id = technology.Key, technology_lvl = technology.Value }) });
}
