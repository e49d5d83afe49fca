using static Ostrevalde.Rules.Wire.UnitStatusResponse;

namespace Ostrevalde.Rules.Wire;

partial class Topics
{
    public static readonly Topic<RallyResponse> RallyStart = new(Channels.Guild, "RALLY_START");
    public static readonly Topic<RallyUpdateMessage> RallyUpdated = new(Channels.Guild, "RALLY_UPDATE");
    public static readonly Topic<RallyJoinMessage> RallyJoin = new(Channels.Guild, "RALLY_JOIN");
    public static readonly Topic<AssistResponse>
        AssistStart = new(null, "MILITARY_ASSIST_START"),
        AssistAttacked = new(null, "MILITARY_ASSIST_ATTACKED");
}

/// <summary>A march that others join. Its id is that of the leading march.</summary>
public sealed record RallyResponse
{
    public const string Attack = "attack_rally", Defense = "defense_rally";

    public string _id = "", attackerId = "", attackerName = "", attackerAvatar = "", attackerGuildTag = "",
        defenderId = "", kingdomId = "";
    public string? defenderAvatar;

    /// <summary>As the reader's guild sees it: <see cref="Attack"/> or <see cref="Defense"/>.</summary>
    public string type = "";

    /// <summary>That of the leading march.</summary>
    public string status = "";

    /// <summary>How many troops may join in all.</summary>
    public int armyLimit;
    public DateTime startTime, endTime;
    public Ally[] allies = [];

    public sealed record Ally(string userId, string expeditionId, SpecificUnitStack[]? army = null);
}

public sealed record RallyUpdateMessage(string rallyId, int armyLimit);
public sealed record RallyJoinMessage(string rallyId, string userId, string expeditionId, SpecificUnitStack[]? army = null);
public sealed record RallyRecallRequest(string rallyId, string[] userIds);

/// <summary>Armies of allies that guard a castle, in its camp or in its embassy.</summary>
public sealed record AssistsResponse(AssistResponse[]? garrison = null, AssistResponse[]? reinforce = null);

/// <param name="task">"garrison" or "reinforce".</param>
/// <param name="status"><see cref="OnRoute"/> until it has arrived.</param>
public sealed record AssistResponse(string expeditionId, string userId, string userName, string task, string status,
    SpecificUnitStack[]? army = null)
{
    public const string OnRoute = "on_route";
}

/// <param name="taken">Places of the embassy that are in use.</param>
public sealed record ReinforcementStatusResponse(int taken, int maxLimit, int embassyLevel);
public sealed record AssistRecallRequest(string[] expeditionIds);
