using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Troops;
using Ostrevalde.Rules;

namespace Ostrevalde.Game.Town;

/// <summary>What may be built, upgraded, moved or torn down, and what that costs.</summary>
partial class BuildingManager
{
    public BuildingOperationError GetConstructOperationError(string id)
    {
        if (GetBuildingContent(id, 1) is not { } content) return BuildingOperationError.ContentUnavailable;
        return If(operation is not null, BuildingOperationError.OperationSlotBusy)
            | If(!AreRequirementsMet(content), BuildingOperationError.RequirementsNotMet)
            | If(GetBuildingCount(id) >= GetMaxBuildingCount(id), BuildingOperationError.BuildingCopyCountMaxed)
            | If(!CanAfford(content, useHard: false), BuildingOperationError.CantAfford);
    }

    /// <summary>Whoever pays with premium currency needs no free slot.</summary>
    public BuildingOperationError GetUpgradeOperationError(string instanceId, bool useHard)
    {
        if (GetBuilding(instanceId) is not { } building) return BuildingOperationError.TargetDoesntExist;
        if (GetBuildingContent(building.id, building.level + 1) is not { } content)
            return BuildingOperationError.ContentUnavailable;
        return If(operation is not null && !useHard, BuildingOperationError.OperationSlotBusy)
            | If(building.level >= GetBuildingMaxLevel(building.id), BuildingOperationError.BuildingMaxed)
            | If(!AreRequirementsMet(content), BuildingOperationError.RequirementsNotMet)
            | If(!CanAfford(content, useHard), BuildingOperationError.CantAfford);
    }

    public BuildingOperationError GetDemolishOperationError(string instanceId)
    {
        if (GetBuilding(instanceId) is not { } building) return BuildingOperationError.TargetDoesntExist;
        if (GetBuildingContent(building.id, building.level) is not { } content)
            return BuildingOperationError.ContentUnavailable;
        return If(operation is not null, BuildingOperationError.OperationSlotBusy)
            | If(!content.demolishable, BuildingOperationError.BuildingNotDemolishable)
            | If(building.id == BuildingId.Barracks
                && UnitManager.Instance.IsOperationActive(UnitOperationType.Train, UnitType.Troop),
                BuildingOperationError.UnitOperationInProgress);
    }

    public BuildingOperationError GetMoveOperationError(string instanceId)
    {
        if (GetBuilding(instanceId) is not { } building) return BuildingOperationError.TargetDoesntExist;
        if (GetBuildingContent(building.id, building.level) is not { } content)
            return BuildingOperationError.ContentUnavailable;
        return If(!content.movable, BuildingOperationError.BuildingImmovable);
    }

    public bool CanConstructBuilding(string id, BuildingOperationError ignoredErrorMask = 0) =>
        (GetConstructOperationError(id) & ~ignoredErrorMask) == 0;
    public bool CanUpgradeBuilding(string instanceId, bool useHard, BuildingOperationError ignoredErrorMask = 0) =>
        (GetUpgradeOperationError(instanceId, useHard) & ~ignoredErrorMask) == 0;
    public bool CanDemolishBuilding(string instanceId, BuildingOperationError ignoredErrorMask = 0) =>
        (GetDemolishOperationError(instanceId) & ~ignoredErrorMask) == 0;
    public bool CanMoveBuilding(string instanceId) => GetMoveOperationError(instanceId) == 0;
    public int GetConstructableBuildingCount() =>
        operation is not null ? 0 : GetAvailableBuildingIds(includeMaxedCount: true)
            .Count(id => GetConstructOperationError(id) == 0);

    public bool AreRequirementsMet(BuildingContent content) => Array.TrueForAll(content.requirements, IsMet);
    public BuildingContent.Requirement[] GetUnmetBuildingRequirements(string buildingId, int level) =>
        [.. (GetBuildingContent(buildingId, level)?.requirements ?? []).Where(needed => !IsMet(needed))];
    public bool AreRequiredBuildingsConstructed(string buildingId, int level) =>
        GetBuildingContent(buildingId, level) is { } content && AreRequirementsMet(content);

    // Costs and time.
    public bool CanAfford(BuildingContent content, bool useHard) =>
        useHard ? Inventory.HasItem(GetHardCurrencyItem(GetUpgradeBuildingHardCost(content)))
            : Inventory.HasItems(content.cost);
    public static ItemStack GetHardCurrencyItem(long quantity) => new(GameConstants.HardCurrencyId, quantity);
    public long GetUpgradeBuildingHardCost(BuildingContent? content) =>
        content is null ? -1 : TimeSkipManager.Instance.GetHardSkipCost(content.cost, GetTotalBuildTime(content));
    public long GetUpgradeBuildingHardCost(string instanceId) =>
        GetBuilding(instanceId) is { } building
            ? GetUpgradeBuildingHardCost(GetBuildingContent(building.id, building.level + 1)) : -1;
    public int GetTotalBuildTime(BuildingContent? content) =>
        Numbers.Truncate(constructionTimeMult * (content?.baseBuildTime ?? 0));
    public int GetTotalBuildTime(string buildingId, int level) => GetTotalBuildTime(GetBuildingContent(buildingId, level));
    public long GetShortenOperationHardCost(string opId) =>
        GetOperation(opId) is { } running
            ? TimeSkipManager.Instance.GetHardSkipCost(null, running.GetRemainingSeconds()) : -1;
    public int GetCancelResourceReturnPercent() => Numbers.HalfUp(cancelResourceReturnMult * 100);
    public int GetCancelItemReturnPercent() => Numbers.HalfUp(cancelItemReturnMult * 100);

    bool IsMet(BuildingContent.Requirement needed) =>
        buildings.Exists(building => building.id == needed.buildingId && building.level >= needed.level);
    static BuildingOperationError If(bool holds, BuildingOperationError error) => holds ? error : 0;
}
