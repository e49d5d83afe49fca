namespace Ostrevalde.Server.Campaign;

static class CampaignRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.Player(1601, "GET /campaign", Progress);
        routes.Player(1602, "POST /campaign/stage/attempt");
        routes.Player(1603, "POST /campaign/stage/auto");
        routes.Player(1604, "POST /campaign/chapter/claim");
        routes.Debug(1699, "POST /debug/campaign/reset/all");
        routes.Debug(1698, "POST /debug/campaign/reset/chapters");
        routes.Debug(1697, "POST /debug/campaign/reset/stages");
        routes.Debug(1696, "POST /debug/campaign/unlock/stage");
        routes.Debug(1695, "POST /debug/campaign/stage/force");
    }

    static Answer Progress(Call call) => Answer.Ok(new { stages = Array.Empty<object>(), chapters = Array.Empty<object>(), entryTs = Resets.LastDaily(call.Now) });
}
