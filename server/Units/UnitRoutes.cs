namespace Ostrevalde.Server.Units;

static class UnitRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.Player(201, "GET /army", Army);
        routes.Player(202, "POST /troops/train");
        routes.Player(203, "POST /troops/cancel/{id}");
        routes.Player(204, "POST /troops/speedup/{id}");
        routes.Player(205, "POST /troops/dismiss");
        routes.Player(215, "POST /traps/dismiss");
        routes.Player(206, "POST /troops/heal/start");
        routes.Player(207, "POST /troops/heal/cancel/{id}");
        routes.Player(208, "POST /troops/heal/speedup/{id}");
        routes.Player(209, "POST /traps/build");
        routes.Player(210, "POST /traps/cancel/{id}");
        routes.Player(211, "POST /traps/speedup/{id}");
        routes.Player(212, "POST /traps/repair/start");
        routes.Player(213, "POST /traps/repair/cancel/{id}");
        routes.Player(214, "POST /traps/repair/speedup/{id}");
        routes.Debug(293, "POST /debug/troops/wounded/clear");
        routes.Debug(294, "POST /debug/traps/damaged/clear");
        routes.Debug(295, "POST /debug/add/traps");
        routes.Debug(296, "PATCH /debug/set/troops/guard");
        routes.Debug(297, "GET /debug/army/stats/{player}");
        routes.Debug(298, "POST /debug/add/troops/wounded");
        routes.Debug(299, "POST /debug/add/traps/damaged");
    }

    static Answer Army(Call call)
    {
        object[] none = [];
        var troops = call.Player.Army.Troops.Home.Select(troop => new { troop_id = troop.Key, amount = troop.Value }).ToArray();
        return Answer.Ok(new
        {
            troops = new { overall = troops, guard = troops, wounded = none, training = none, healing = none },
            traps = new { overall = none, guard = none, damaged = none, constructing = none, repairing = none },
            leader = call.Player.Heroes.Leader,
            stationedHeroes = none,
        });
    }
}
