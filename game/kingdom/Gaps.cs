using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Kingdom;

/// <summary>Neutral answers for what the managers of neighbouring domains don't know yet. Whatever they learn comes first, and its line goes.</summary>
static class Gaps
{
    extension(ResearchManager research)
    {
        public ScoutLevelContent? GetCurrentScoutLevelContent() => null;
        public int GetMonsterHuntLevel() => 5;
    }

    extension(UnitManager units)
    {
        public long GetArmyCapacity(Army? army) => (long)(army?.units.Sum(stack => (units.GetUnitContent(stack.id)?.capacity ?? 0) * stack.quantity) ?? 0);
    }
}
