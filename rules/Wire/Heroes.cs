namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Heroes
    {
        public static readonly Method<HeroResponse[]> Get = new(1001, GET, "/hero/all");
        public static readonly Method<StationRequest, Nothing> SetStation = new(1002, POST, "/army/station", status: 204);
        public static readonly Method<HeroKindRequest, HeroResponse> Upgrade = new(1003, POST, "/hero/grade/upgrade");
        public static readonly Method<HeroSpeedUpRequest, HeroResponse> ShortenUpgrade = new(1004, POST,
            "/hero/grade/speedup");
        public static readonly Method<HeroExpItemRequest, HeroResponse> UseExpItem = new(1005, POST, "/hero/exp/item");
        public static readonly Method<UprankRequest, HeroResponse> Uprank = new(1006, POST, "/hero/rank/upgrade");
        public static readonly Method<HeroSpeedUpRequest, HeroResponse> ShortenUprank = new(1007, POST,
            "/hero/rank/speedup");
        public static readonly Method<GearRequest, Nothing> SetGear = new(1008, POST, "/hero/equip/item", status: 204);

        public static readonly Method<HeroEditRequest, Nothing>
            DebugEditHero = new(1099, POST, "/debug/hero/edit", status: 204),
            DebugEditAllHeroes = new(1098, POST, "/debug/hero/edit/all", status: 204);

        public static readonly Method<HeroRequest, Nothing> DebugResetHero = new(1097, POST, "/debug/hero/reset",
            status: 204);
        public static readonly Method<Nothing> DebugResetAllHeroes = new(1096, POST, "/debug/hero/reset/all", status: 204);
    }
}

partial class Topics
{
    public static readonly Topic<HeroExpMessage> HeroExpChange = new(null, "HERO_EXP");
}

/// <param name="hero_id">The kind, of which a player has one hero at most. All other ids mean the hero himself.</param>
/// <param name="status">"free", "expedition" or "prison".</param>
public sealed record HeroResponse(
    string _id = "", string hero_id = "", string race = "", int lvl = 1, float exp = 0, int rank = 1, string grade = "",
    bool[]? gear = null, bool owned = false, bool leader = false, string? status = null, HeroOperations? operation = null);

/// <summary>When a running step ends; none for one that doesn't run.</summary>
public sealed record HeroOperations(DateTime? rankUpgrade = null, DateTime? gradeUpgrade = null);

/// <summary>What is left out stays as it is.</summary>
public sealed record StationRequest(string? leaderId = null, string[]? heroIds = null);

public sealed record HeroKindRequest(string hero_id);
public sealed record HeroRequest(string id);
public sealed record HeroExpItemRequest(string id, string item_id, long amount);
public sealed record UprankRequest(string id, bool withHard = false);
public sealed record GearRequest(string id, int slotIndex, string gearId);

/// <param name="hero_id">For a grade.</param>
/// <param name="id">For a rank.</param>
public sealed record HeroSpeedUpRequest(
    string? hero_id = null, string? id = null, bool? useHard = null, ItemStackResponse? speedup = null,
    ItemStackResponse[]? speedups = null)
    : SpeedUpRequest(useHard, speedup, speedups);

/// <param name="_id">None for all heroes.</param>
public sealed record HeroEditRequest(string? _id = null, int? exp = null, string? grade = null, int? lvl = null,
    int? rank = null);

public sealed record HeroExpMessage(string _id, float exp, int lvl);
