namespace Ostrevalde.Game.Troops;

/// <summary>Why an order can't be given. Several reasons may hold at once.</summary>
[Flags]
public enum UnitTrainingError
{
    None = 0, TargetDoesntExist = 1, CantAfford = 2, ContentUnavailable = 4, OperationSlotBusy = 8, QuantityOverMax = 16,
    TrainingQuantityOverMax = 32, RequiredBuildingsUnavailable = 64, RequiredResearchMissing = 128, NoUnits = 256,
}

/// <summary>What may be trained and healed.</summary>
partial class UnitManager
{
    public UnitTrainingError GetUnitTrainingError(string id, int quantity, bool useHard)
    {
        if (GetUnitContent(id) is not { } unit) return UnitTrainingError.ContentUnavailable;
        var perTraining = GetMaxUnitQuantityPerTraining(unit.Type);
        return If(IsOperationActive(UnitOperationType.Train, unit.Type), UnitTrainingError.OperationSlotBusy)
            | If(!CanAfford(GetTotalCost(UnitOperationType.Train, id, quantity, useHard)), UnitTrainingError.CantAfford)
            | If(!IsUnitUnlocked(id), UnitTrainingError.RequiredResearchMissing)
            | If(quantity <= 0, UnitTrainingError.NoUnits)
            | If(quantity > GetTrainableUnitQuantity(unit.Type), UnitTrainingError.QuantityOverMax)
            | If(quantity > perTraining, UnitTrainingError.TrainingQuantityOverMax)
            | If(perTraining < 1, UnitTrainingError.RequiredBuildingsUnavailable);
    }

    /// <param name="wounded">All troops, or all traps.</param>
    public UnitTrainingError GetUnitHealError(UnitStack[] wounded, bool useHard)
    {
        if (wounded.Length == 0) return UnitTrainingError.NoUnits;
        if (!Array.TrueForAll(wounded, stack => IsUnitDefined(stack.id))) return UnitTrainingError.ContentUnavailable;
        var type = GetUnitContent(wounded[0].id)!.Type;
        return If(Array.Exists(wounded, stack => stack.quantity <= 0), UnitTrainingError.NoUnits)
            | If(IsOperationActive(UnitOperationType.Heal, type), UnitTrainingError.OperationSlotBusy)
            | If(!CanAfford(GetTotalCost(UnitOperationType.Heal, wounded, useHard)), UnitTrainingError.CantAfford)
            | If(UnitHelper.GetTotalQuantity(wounded) > GetHealableUnitQuantity(type), UnitTrainingError.QuantityOverMax);
    }

    public bool CanTrainUnit(string id, int quantity, bool useHard, UnitTrainingError ignoredErrorMask = 0) =>
        (GetUnitTrainingError(id, quantity, useHard) & ~ignoredErrorMask) == 0;

    public bool CanHealUnit(UnitStack[] wounded, bool useHard, UnitTrainingError ignoredErrorMask = 0) =>
        (GetUnitHealError(wounded, useHard) & ~ignoredErrorMask) == 0;

    static UnitTrainingError If(bool holds, UnitTrainingError error) => holds ? error : 0;
}
