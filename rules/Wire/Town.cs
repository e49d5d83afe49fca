namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Town
    {
        public static readonly Method<TownStatusResponse> Get = new(101, GET, "/town", RequestTag.Town);

        public static readonly Method<SpeedUpRequest, WallRepairResponse>
            WallRepair = new(102, PATCH, "/town/wallhp/speedup",
                RequestTag.Town) { statuses = [200, 201], mayBeSilent = true };

        public static readonly Method<BuildRequest, BuildingStateResponse>
            Construct = new(103, POST, "/building/build", RequestTag.Town, 201);

        public static readonly Method<UpgradeRequest, BuildingStateResponse>
            Upgrade = new(104, POST, "/building/upgrade/{0}", RequestTag.Town);

        public static readonly Method<BuildingStateResponse>
            Demolish = new(105, POST, "/building/demolish/{0}", RequestTag.Town);

        public static readonly Method<Nothing>
            Cancel = new(106, POST, "/building/cancel/{0}", RequestTag.Town, 204);

        public static readonly Method<SpeedUpRequest, BuildingStateResponse>
            Shorten = new(107, POST, "/building/speedup/{0}", RequestTag.Town);

        public static readonly Method<MoveRequest, BuildingStateResponse>
            Move = new(108, POST, "/building/move/{0}", RequestTag.Town);

        public static readonly Method<RelocateRequest, RelocateTownResponse>
            Relocate = new(109, POST, "/town/relocate"),
            DebugRelocate = new(196, POST, "/debug/relocate");

        public static readonly Method<RelocateCheckRequest, RelocateTownInfoResponse> RelocateCheck = new(110, POST,
            "/town/relocate/check");

        public static readonly Method<Nothing>
            DebugResetBuffs = new(194, POST, "/debug/buffs/reset", status: 204),
            DebugDemolish = new(198, POST, "/debug/building/demolish/{0}", status: 204);

        public static readonly Method<WallHpRequest, Nothing> DebugSetWallHp = new(195, POST,
            "/debug/building/change/wall/hp", status: 204);
        public static readonly Method<LevelRequest, Nothing> DebugChangeLevel = new(197, POST,
            "/debug/building/change-level", status: 204);
        public static readonly Method<ResourcesRequest, Nothing> DebugSetResources = new(199, POST,
            "/debug/set/resources", status: 204);
    }
}

public sealed record BuildRequest(string building_type, int x, int y, int rotation = 0);
public sealed record UpgradeRequest(bool useHard = false);
public sealed record MoveRequest(int x, int y);
public sealed record WallHpRequest(float building_hp);
public sealed record LevelRequest(string building_id, int building_lvl);
public sealed record ResourcesRequest(Dictionary<string, double> resources);

/// <param name="wallMaxHp">What the whole wall had then. The client may know of a study earlier or later than the server.</param>
/// <param name="date">When wall and stocks were like this. They grow while the answer is on its way.</param>
public sealed record TownStatusResponse(
    int xSize, int ySize, float wallHp, DateTime? lastSiegeTs = null, float? wallMaxHp = null, DateTime? date = null)
{
    public BuildingStateResponse[] buildings { get; init; } = [];
    public ResourceStackResponse[] inventory { get; init; } = [];
}

/// <param name="operation">"build", "upgrade", "demolish", or none.</param>
public sealed record BuildingStateResponse(
    string _id = "", string building_type = "", int building_lvl = 0, int x = 0, int y = 0, int rotation = 0, int size = -1,
    string? operation = null, DateTime? finishTimestamp = null);

/// <summary>One of the five resources that lie in the town.</summary>
public sealed record ResourceStackResponse(string resource_id = "", double amount = 0);

/// <param name="wallHp">None when the wall is as it was.</param>
public sealed record WallRepairResponse(float? wallHp = null, float? wallMaxHp = null, DateTime? date = null);

public sealed record NewLocation(string kingdom, int[] xy);
public sealed record RelocateRequest(ItemStackResponse relocator, NewLocation newLocation);
public sealed record RelocateCheckRequest(NewLocation newLocation);
public sealed record RelocateTownResponse(string kingdom, int[] xy);

/// <param name="cost">Border passes that the way into another kingdom takes.</param>
public sealed record RelocateTownInfoResponse(int cost, bool possible);
