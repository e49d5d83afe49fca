namespace Ostrevalde.Game.Town;

public static class BuildingStates
{
    /// <summary>What the server says of a building's operation, in the client's words.</summary>
    public static BuildingOperationType OperationType(this BuildingStateResponse state) => state.operation switch
    {
        "build" => BuildingOperationType.Construct,
        "upgrade" => BuildingOperationType.Upgrade,
        "demolish" => BuildingOperationType.Demolish,
        _ => BuildingOperationType.Idle,
    };
}
