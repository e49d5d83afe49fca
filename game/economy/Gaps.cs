using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Economy;

/// <summary>Neutral answers for what the managers of neighbouring domains don't know yet. Whatever they learn comes first, and its line goes.</summary>
static class Gaps
{
    extension(ResearchManager research)
    {
        public int GetUnlockedTechLevel(string technologyId) => 0;
    }

    extension(UnitManager units)
    {
        public int GetTotalUnitQuantity(UnitType type) => 0;
        public int GetMaxUnitQuantity(UnitType type) => 0;
        public int GetTrainableUnitQuantityPerTraining(UnitType type) => 0;
        public float GetCurrentTrainingSpeedMultiplier(UnitType type) => 1;
    }

    extension(HeroManager heroes)
    {
        public int GetUsedStationSlots() => 0;
    }
}
