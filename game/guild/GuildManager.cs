namespace Ostrevalde.Game.Guild;

/// <summary>The player's guild, its members, gifts and wishes for help.</summary>
public sealed class GuildManager : MonoSingleton<GuildManager>
{
    public static event Action? GiftsChangedEvent;
    public static event Action? ApplicationsChangedEvent;
    public static event Action? HelpRequestsChangedEvent;

    public DateTime? GuildJoinCooldown { get; private set; }

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
