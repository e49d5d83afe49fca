using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Neutral answers for what the managers of neighbouring domains don't know yet. Whatever they learn comes first, and its line goes.</summary>
static class Gaps
{
    static IEnumerable<UnitContent> AllUnits => ContentHandler.Instance.unitContent.GetAllUnitsContent().Values;

    extension(ResearchManager research)
    {
        public bool HasEffect(string effectId) => research.GetEffectValue(effectId) > 0;
        public string? GetMonsterHuntTechId(int level) => null;
        public string? GetScoutTechId() => null;
    }

    extension(UnitManager units)
    {
        public IEnumerable<int> GetAvailableUnitTiers() => AllUnits.Select(unit => unit.Tier).Distinct();
        public IEnumerable<UnitContent> GetUnitsContent(UnitType type, int tier) => AllUnits.Where(unit => unit.Type == type && unit.Tier == tier);
        public int GetArmySpeed(Army army) => army.units.Count == 0 ? -1 : (int)army.units.Max(stack => units.GetUnitContent(stack.id)?.speed ?? 0);
    }
}
