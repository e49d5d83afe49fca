using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Town;

/// <summary>Says in a few words what is being done.</summary>
public static class OperationText
{
    public static void Show(LocalizedLabel label, IOperation? operation)
    {
        if (operation is BuildingManager.Operation building
            && BuildingManager.Instance.GetBuilding(building.TargetId) is { } target)
            LocalizationHandler.SetTimeSkipOperation(label, building.Type, target.id, target.level + 1);
        else if (operation is ResearchManager.Operation research)
            LocalizationHandler.SetTimeSkipOperation(label, research.TargetId, research.TargetLevel);
        else if (operation is UnitManager.Operation { OpType: UnitOperationType.Train } training)
            LocalizationHandler.SetTimeSkipOperation(label, training.OpType, training.Type, training.FirstUnit.quantity,
                training.FirstUnit.id);
        else if (operation is HeroManager.Operation hero)
            label.Refresh("text_timeskip_desc_" + hero.OpType.ToString().ToLowerInvariant(),
                LocalizationHandler.GetHeroName(hero.TargetId));
        else if (operation is UnitManager.Operation healing)
            LocalizationHandler.SetTimeSkipOperation(label, healing.OpType, healing.Type,
                healing.Units.Sum(unit => unit.quantity));
    }
}
