namespace Ostrevalde.Game.Social;

public sealed class PlayerRanking(RankingType type)
{
    public sealed record Player
    {
        /// <summary>The avatar is the id of a hero.</summary>
        public string id = "", name = "", avatar = "";
        public string? kingdomFullId, guildName, guildTag;
        public long might;
        public int place;
    }

    public RankingType Type => type;

    /// <summary>Each loading brings a new list.</summary>
    public Player[] players { get; internal set; } = [];

    /// <summary>The members of a guild, the strongest first.</summary>
    public static Player[] Of(GuildInfo guild) =>
    [
        .. guild.members.OrderByDescending(member => member.might).Select((member, index) => new Player
        {
            id = member.id,
            name = member.name,
            avatar = member.avatar,
            kingdomFullId = member.location is null ? null : $"{member.location.kingdomId}",
            guildName = guild.name,
            guildTag = guild.tag,
            might = member.might,
            place = index + 1,
        }),
    ];
}

public sealed class GuildRanking(RankingType type)
{
    public sealed record Guild
    {
        public string id = "", kingdomId = "", tag = "", name = "";
        public GuildInfo.Banner banner = new();
        public long might;
        public int place;
    }

    public RankingType Type => type;
    public Guild[] guilds { get; internal set; } = [];
}
