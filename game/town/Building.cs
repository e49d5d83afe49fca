namespace Ostrevalde.Game.Town;

public enum TownLoadStatus { NotLoaded, Loading, LoadFailed, Loaded }

public enum BuildingOperationType { Idle, Construct, Upgrade, Demolish }

/// <summary>Why a building operation can't start. Several reasons may hold at once.</summary>
[Flags]
public enum BuildingOperationError
{
    None = 0,
    TargetDoesntExist = 1,
    RequirementsNotMet = 2,
    CantAfford = 4,
    ContentUnavailable = 8,
    BuildingMaxed = 16,
    OperationSlotBusy = 32,
    BuildingCopyCountMaxed = 64,
    BuildingImmovable = 128,
    BuildingNotDemolishable = 256,
    UnitOperationInProgress = 512,
}

/// <summary>One building of the player's town.</summary>
public sealed class Building
{
    public string instanceId = "", id = "";
    public int level, x, y, size = -1, rotation;
    public BuildingOperationType currentOperationType;

    /// <summary>0 while it is only being founded.</summary>
    public int ReachedLevel => currentOperationType == BuildingOperationType.Construct ? 0 : level;
    public bool IsUnderConstruction => currentOperationType != BuildingOperationType.Idle;
}

/// <summary>Buildings of one type and level.</summary>
public sealed record BuildingStack(string id, int level, int quantity);

/// <summary>What a building is now, and what its operation or next upgrade leads to.</summary>
public sealed record BuildingOperationSummary(BuildingManager.Operation? operation, BuildingContent? currentContent,
    BuildingContent? targetContent);
