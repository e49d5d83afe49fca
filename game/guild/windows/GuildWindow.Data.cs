namespace Ostrevalde.Game.Guild;

public partial class GuildWindow
{
    /// <summary>The own guild can also be looked at as strangers see it.</summary>
    public enum OperationMode { Normal, PretendOutsider }

    /// <param name="guildId">Empty: the player's own guild.</param>
    public sealed record Data(string guildId = "", GuildInfo? guildInfo = null,
        OperationMode mode = OperationMode.Normal) : IData;
}
