namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Units
    {
        public static readonly Method
            Get = new(201, GET, "/army", RequestTag.Units),
            TroopTrainStart = new(202, POST, "/troops/train", RequestTag.Units),
            TroopTrainCancel = new(203, POST, "/troops/cancel/{0}", RequestTag.Units),
            TroopTrainShorten = new(204, POST, "/troops/speedup/{0}", RequestTag.Units),
            TroopDismiss = new(205, POST, "/troops/dismiss", RequestTag.Units),
            TrapDismiss = new(215, POST, "/traps/dismiss"),
            TroopHealStart = new(206, POST, "/troops/heal/start", RequestTag.Units),
            TroopHealCancel = new(207, POST, "/troops/heal/cancel/{0}", RequestTag.Units),
            TroopHealShorten = new(208, POST, "/troops/heal/speedup/{0}", RequestTag.Units),
            TrapTrainStart = new(209, POST, "/traps/build", RequestTag.Units),
            TrapTrainCancel = new(210, POST, "/traps/cancel/{0}", RequestTag.Units),
            TrapTrainShorten = new(211, POST, "/traps/speedup/{0}", RequestTag.Units),
            TrapHealStart = new(212, POST, "/traps/repair/start", RequestTag.Units),
            TrapHealCancel = new(213, POST, "/traps/repair/cancel/{0}", RequestTag.Units),
            TrapHealShorten = new(214, POST, "/traps/repair/speedup/{0}", RequestTag.Units),
            DebugClearWoundedTroops = new(293, POST, "/debug/troops/wounded/clear"),
            DebugClearDamagedTraps = new(294, POST, "/debug/traps/damaged/clear"),
            DebugAddTrap = new(295, POST, "/debug/add/traps"),
            DebugSetTroops = new(296, PATCH, "/debug/set/troops/guard"),
            DebugGetStats = new(297, GET, "/debug/army/stats/{0}"),
            DebugAddWoundedTroops = new(298, POST, "/debug/add/troops/wounded"),
            DebugAddDamagedTraps = new(299, POST, "/debug/add/traps/damaged");
    }
}
