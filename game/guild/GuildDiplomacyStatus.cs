namespace Ostrevalde.Game.Guild;

/// <summary>What other guilds have written.</summary>
public sealed class GuildDiplomacyStatus
{
    public static readonly Event ChangedEvent = new();

    public int UnreadMessages => 0;
}
