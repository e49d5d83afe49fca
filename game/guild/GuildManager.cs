namespace Ostrevalde.Game.Guild;

/// <summary>The player's guild, its members, gifts and wishes for help.</summary>
public sealed class GuildManager : MonoSingleton<GuildManager>
{
    public static readonly Event GiftsChangedEvent = new();
    public static readonly Event ApplicationsChangedEvent = new();
    public static readonly Event HelpRequestsChangedEvent = new();
    public static readonly Event OwnGuildEditedEvent = new();

    /// <summary>Those that are new or got help.</summary>
    public static readonly Event<GuildHelpRequest[]> HelpRequestsUpdatedEvent = new();

    /// <summary>What became of a wish for help, with the name of a member who has helped.</summary>
    public static readonly Event<GuildHelpRequest.Result, string> HelpRequestResultEvent = new();

    /// <summary>With the guild's id.</summary>
    public static readonly Event<string> GuildInfoRefreshedEvent = new();

    public string guildId => "";
    public bool IsInGuild => guildId != "";

    /// <summary>The own guild, and others that were asked for.</summary>
    public List<GuildInfo> cachedGuildInfos { get; } = [];

    public DateTime? GuildJoinCooldown { get; private set; }
    public List<GuildApplication> applications { get; } = [];
    public List<GuildGift> gifts { get; } = [];
    public List<GuildHelpRequest> allyHelpRequests { get; } = [];
    public GuildDiplomacyStatus DiplomacyStatus { get; } = new();
    public RallyKeeper RallyInfo { get; } = new();
    public MilitaryAssistKeeper AssistInfo { get; } = new();

    /// <summary>None without a guild.</summary>
    public GuildInfo? GetOwnGuildInfo() => GetGuildInfo(guildId);
    public GuildInfo? GetGuildInfo(string id) => cachedGuildInfos.Find(guild => guild.id == id);
    public void LoadSpecificGuild(string id) => GuildInfoRefreshedEvent.Invoke(id);
    public bool CanInvitePlayer(string playerId) => false;
    public void InvitePlayer(string playerId) { }

    /// <summary>Whether the player could ask for help of this kind, and hasn't yet.</summary>
    public bool IsHelpRequestRequired(GuildHelpRequest.HelpType kind) => IsInGuild && GetOwnHelpRequest(kind) is null;
    public GuildHelpRequest? GetOwnHelpRequest(GuildHelpRequest.HelpType kind) => null;
    public void RequestHelp(GuildHelpRequest.HelpType kind, string targetId) { }

    /// <summary>How many requests of members still need help.</summary>
    public int GetHelpableCount() => allyHelpRequests.Count(request => request.CanHelp);

    protected override void Init() => SetParent(PersistentAnchor.Get());
}

public sealed record GuildApplication;

public sealed record GuildGift;
