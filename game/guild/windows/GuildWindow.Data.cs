namespace Ostrevalde.Game.Guild;

public partial class GuildWindow
{
    /// <param name="guildId">Empty: the player's own guild.</param>
    public sealed record Data(string guildId = "", GuildInfo? guildInfo = null) : Window.IData;
}
