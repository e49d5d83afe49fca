namespace Ostrevalde.Game.Guild;

/// <summary>The player's guild, its members, gifts and wishes for help.</summary>
public sealed class GuildManager : MonoSingleton<GuildManager>
{
    public static event Action? GiftsChangedEvent;
    public static event Action? ApplicationsChangedEvent;
    public static event Action? HelpRequestsChangedEvent;
    public static event Action<GuildHelpRequest[]>? HelpRequestsUpdatedEvent;

    public DateTime? GuildJoinCooldown { get; private set; }
    public List<GuildApplication> applications { get; } = [];
    public List<GuildGift> gifts { get; } = [];
    public List<GuildHelpRequest> allyHelpRequests { get; } = [];
    public GuildDiplomacyStatus DiplomacyStatus { get; } = new();
    public RallyKeeper RallyInfo { get; } = new();

    /// <summary>None without a guild.</summary>
    public GuildInfo? GetOwnGuildInfo() => null;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}

public sealed record GuildApplication;

public sealed record GuildGift;
