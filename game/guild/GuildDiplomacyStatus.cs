namespace Ostrevalde.Game.Guild;

/// <summary>What other guilds have written.</summary>
public sealed class GuildDiplomacyStatus
{
    public static event Action? ChangedEvent;

    public int UnreadMessages => 0;
}
