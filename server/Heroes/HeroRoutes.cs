namespace Ostrevalde.Server.Heroes;

static class HeroRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.Player(1001, "GET /hero/all", All);
        routes.Player(1002, "POST /army/station");
        routes.Player(1003, "POST /hero/grade/upgrade");
        routes.Player(1004, "POST /hero/grade/speedup");
        routes.Player(1005, "POST /hero/exp/item");
        routes.Player(1006, "POST /hero/rank/upgrade");
        routes.Player(1007, "POST /hero/rank/speedup");
        routes.Player(1008, "POST /hero/equip/item");
        routes.Debug(1099, "POST /debug/hero/edit");
        routes.Debug(1098, "POST /debug/hero/edit/all");
        routes.Debug(1097, "POST /debug/hero/reset");
        routes.Debug(1096, "POST /debug/hero/reset/all");
    }

    static Answer All(Call call) => Answer.Ok(call.Player.Heroes.Heroes.Select(hero => hero.ToWire(hero.Id == call.Player.Heroes.Leader)));
}
