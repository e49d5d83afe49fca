using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Marches;

/// <summary>What a march can do, and what it means to do.</summary>
static class Strengths
{
    extension(March march)
    {
        public float Distance => Rules.Marches.Distance(march.Origin[0], march.Origin[1], march.Target[0], march.Target[1]);

        /// <summary>Whether it goes against somebody's castle.</summary>
        public bool IsHostile(Step step) => march.Task switch
        {
            ExpeditionTasks.LeadRally => true,
            ExpeditionTasks.AttackCastle or ExpeditionTasks.Scout => !march.IsReturning,
            ExpeditionTasks.JoinRally => !march.IsReturning && !Assists.IsGuest(step, march),
            _ => false,
        };

        /// <summary>Nobody waits for the slowest; everybody goes with him.</summary>
        public float SlowestPace => Rules.Units.Pace(march.Troops.Keys.Select(unit => UnitTables.Find(unit)!.Speed));

        public long Capacity(Bonuses bonuses) =>
            march.Troops.Sum(troop =>
                Rules.Units.Total(UnitTables.Find(troop.Key)!.With(bonuses).Capacity, troop.Value));
    }
}
