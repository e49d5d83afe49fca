namespace Ostrevalde.Game.Town;

/// <summary>The whole town as the server sends it.</summary>
public sealed class TownStatusResponse
{
    public int xSize, ySize;
    public BuildingStateResponse[] buildings = [];
    public ResourceStackResponse[] inventory = [];
    public float wallHp;
    public long? lastSiegeTs;
}

/// <summary>One building as the server sends it.</summary>
public sealed class BuildingStateResponse
{
    public string building_type = "", _id = "";
    public int building_lvl, x, y, rotation, size = -1;
    public string? operation;
    public long finishTimestamp;

    public BuildingOperationType OperationType => operation switch
    {
        "build" => BuildingOperationType.Construct,
        "upgrade" => BuildingOperationType.Upgrade,
        "demolish" => BuildingOperationType.Demolish,
        _ => BuildingOperationType.Idle,
    };
}

public sealed class WallRepairResponse
{
    public float wallHp;
}
