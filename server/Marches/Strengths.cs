using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Marches;

/// <summary>What the troops of a march can do together.</summary>
static class Strengths
{
    extension(March march)
    {
        public float Distance => Rules.Marches.Distance(march.Origin[0], march.Origin[1], march.Target[0], march.Target[1]);

        /// <summary>Nobody waits for the slowest; everybody goes with him.</summary>
        public float SlowestPace => Rules.Units.Pace(march.Troops.Keys.Select(unit => UnitTables.Find(unit)!.Speed));

        public long Capacity(Bonuses bonuses) =>
            march.Troops.Sum(troop =>
                Rules.Units.Total(UnitTables.Find(troop.Key)!.With(bonuses).Capacity, troop.Value));
    }
}
