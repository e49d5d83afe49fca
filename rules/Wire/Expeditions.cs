using ServerCommunication.Protobuf;
using static Ostrevalde.Rules.Wire.UnitStatusResponse;

namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Expeditions
    {
        public static readonly Method<RoutePublicExpeditions>
            ProtoGet = new(320, GET, "/expedition/proto/all/public-info"),
            ProtoGetByKingdom = new(321, GET, "/expedition/proto/all/public-info/{0}");

        public static readonly Method<PublicExpedition> GetById = new(303, GET, "/expedition/info/{0}");
        public static readonly Method<ExpeditionOwnStatusResponse[]> GetOwn = new(304, GET, "/expedition/own");
        public static readonly Method<ExpeditionHostileInfoResponse[]> GetHostileInfo = new(310, GET, "/watchtower/info");

        public static readonly Method<ExpeditionStartRequest, ExpeditionStatusResponse>
            Start = new(305, POST, "/expedition/start", RequestTag.MapExpeditions);

        public static readonly Method<ExpeditionStatusResponse> Recall = new(306, POST, "/expedition/cancel/{0}",
            RequestTag.MapExpeditions);

        public static readonly Method<ExpeditionShortenRequest, ExpeditionStatusResponse>
            Shorten = new(307, POST, "/expedition/speedup/{0}", RequestTag.MapExpeditions);

        public static readonly Method<ExpeditionDebugShortenRequest, Nothing> DebugShorten = new(399, POST,
            "/debug/expedition/speedup", status: 204);

        public static readonly Method
            Get = new(301, GET, "/expedition/all/public-info", RequestTag.MapExpeditions),
            GetByKingdom = new(302, GET, "/expedition/all/public-info/{0}");

        public static readonly Method<RallyResponse[]> GetRallies = new(311, GET, "/expedition/rallies");
        public static readonly Method<RallyRecallRequest, Nothing> RecallRallyAllies = new(312, POST,
            "/expedition/rally-ally/cancel", status: 204);
        public static readonly Method<AssistsResponse> GetAssists = new(313, GET, "/army/military-assist");
        public static readonly Method<ReinforcementStatusResponse> GetReinforceStatus = new(314, GET,
            "/army/reinforce/limit/{0}");
        public static readonly Method<AssistRecallRequest, Nothing> RecallAssistAllies = new(315, POST,
            "/expedition/military-assist/cancel", status: 204);
    }
}

partial class Topics
{
    public static readonly Topic<KingdomMapOperation> Expedition = new(Channels.Kingdom, "EXPEDITION_INFO");
    public static readonly Topic<ExpeditionReturnMessage> ExpeditionReturned = new(Channels.Personal, "EXPEDITION_RETURNED");
}

/// <param name="task">One of <see cref="ExpeditionTasks"/>.</param>
public sealed record ExpeditionStartRequest(int[] targetXY, string task)
{
    public SpecificUnitStack[]? army { get; init; }

    /// <summary>By their instance ids.</summary>
    public string[]? heroes { get; init; }

    /// <summary>Attacks of a hunt.</summary>
    public int? multiple { get; init; }
    public ResourceStackResponse[]? supplies { get; init; }
    public string? rallyId { get; init; }
    public string? timeId { get; init; }
}

public sealed record ExpeditionShortenRequest(string item_id);
public sealed record ExpeditionDebugShortenRequest(string id, float percent);

public static class ExpeditionTasks
{
    public const string Gather = "gather", Hunt = "attack_monster", AttackCastle = "attack_castle", Scout = "scout",
        Garrison = "garrison", Reinforce = "reinforce", JoinRally = "join_rally", LeadRally = "lead_rally",
        Occupy = "camp", Supply = "supply", AttackResource = "gather_attack", AttackCamp = "camp_attack";
}

public static class ExpeditionStatuses
{
    public const string Travel = "travel", Wait = "wait", Return = "return", Destroyed = "destroyed", Hidden = "hidden";
}

/// <summary>A march, as everybody in the kingdom may see it.</summary>
public record ExpeditionStatusResponse
{
    public string _id = "", userId = "", userName = "";
    public string? userGuildTag;
    public string status = "", task = "";
    public bool wasCanceled;
    public int[]? originXY, targetXY;

    /// <summary>Milliseconds of the whole way, or of the whole work.</summary>
    public int travelTime;

    /// <summary>The end of this part of the march; none when it waits until something happens.</summary>
    public DateTime? endTime;
}

public sealed record ExpeditionOwnStatusResponse : ExpeditionStatusResponse
{
    public SpecificUnitStack[]? army;
    public string[]? heroes;
    public FieldSignature? fieldSignature;

    /// <summary>What stood at the target when the march set out.</summary>
    public sealed record FieldSignature(string entity, int lvl);
}

/// <summary>Something has happened on a kingdom's map. Each topic uses its own part of it.</summary>
public sealed record KingdomMapOperation : ExpeditionStatusResponse
{
    public string? operationId, state, visualEffect;
    public DateTime? startTime;

    public KingdomMapOperation() { }

    public KingdomMapOperation(ExpeditionStatusResponse march) : base(march) { }
}

/// <summary>A march is home again.</summary>
public sealed record ExpeditionReturnMessage(string task, ExpeditionReturnMessage.Loot[]? loots = null,
    SpecificUnitStack[]? army = null)
{
    public sealed record Loot(string lootId, int amount);
}

/// <summary>What the watchtower tells of a hostile march. What it can't make out is absent.</summary>
public sealed record ExpeditionHostileInfoResponse
{
    public string id = "";

    /// <summary>False for one that is not to be shown.</summary>
    public bool isLegit;
    public string? name, avatar, race, guildName;
    public bool actualLocation;
    public long remainingTime;
    public Army? army;
    public int? heroesAmount;
    public bool? isLeaderInArmy;
    public Hero[]? heroes;
    public Target? target;

    public sealed record Army(bool isAccurate, int? totalAmount = null, UnitTypeBreakdown? types = null,
        Unit[]? units = null);
    public sealed record UnitTypeBreakdown(int u_inf = 0, int u_rng = 0, int u_cav = 0, int u_sge = 0);
    public sealed record Unit(string unit_id, int amount);
    public sealed record Hero(Hero.Info info, string grade, int rank)
    {
        public sealed record Info(string id);
    }

    public sealed record Target(string id, int lvl);
}
