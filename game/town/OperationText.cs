namespace Ostrevalde.Game.Town;

/// <summary>Says in a few words what is being done.</summary>
public static class OperationText
{
    public static string Of(IOperation operation) => operation switch
    {
        BuildingManager.Operation building when BuildingManager.Instance.GetBuilding(building.TargetId) is { } target =>
            Text($"text_timeskip_window_desc_{building.Type}", LocalizationHandler.GetBuildingNameString(target.id), target.level + 1),
        ResearchManager.Operation research => Text("text_timeskip_desc_research", LocalizationHandler.GetResearchNameString(research.TargetId), research.TargetLevel),
        UnitManager.Operation { OpType: UnitOperationType.Train, FirstUnit: var unit } training =>
            Text($"text_timeskip_window_desc_Train_{training.Type}", unit.quantity, LocalizationHandler.GetUnitNameString(unit.id)),
        UnitManager.Operation healing => Text($"text_timeskip_window_desc_Heal_{healing.Type}", healing.Units.Sum(unit => unit.quantity)),
        _ => "",
    };

    static string Text(string id, object what, object? number = null) => LocalizationManager.GetText(id, $"{what}", $"{number}");
}
