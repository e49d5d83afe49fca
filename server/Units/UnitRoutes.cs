namespace Ostrevalde.Server.Units;

static class UnitRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Units.Get, Army);
        routes.On(ServerMethods.Units.TroopTrainStart);
        routes.On(ServerMethods.Units.TroopTrainCancel);
        routes.On(ServerMethods.Units.TroopTrainShorten);
        routes.On(ServerMethods.Units.TroopDismiss);
        routes.On(ServerMethods.Units.TrapDismiss);
        routes.On(ServerMethods.Units.TroopHealStart);
        routes.On(ServerMethods.Units.TroopHealCancel);
        routes.On(ServerMethods.Units.TroopHealShorten);
        routes.On(ServerMethods.Units.TrapTrainStart);
        routes.On(ServerMethods.Units.TrapTrainCancel);
        routes.On(ServerMethods.Units.TrapTrainShorten);
        routes.On(ServerMethods.Units.TrapHealStart);
        routes.On(ServerMethods.Units.TrapHealCancel);
        routes.On(ServerMethods.Units.TrapHealShorten);
        routes.On(ServerMethods.Units.DebugClearWoundedTroops);
        routes.On(ServerMethods.Units.DebugClearDamagedTraps);
        routes.On(ServerMethods.Units.DebugAddTrap);
        routes.On(ServerMethods.Units.DebugSetTroops);
        routes.On(ServerMethods.Units.DebugGetStats);
        routes.On(ServerMethods.Units.DebugAddWoundedTroops);
        routes.On(ServerMethods.Units.DebugAddDamagedTraps);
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
