using Ostrevalde.Game.Guild;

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
    /// <param name="mightOf">None: what their records say.</param>
    public static Player[] Of(GuildInfo guild, Func<GuildInfo.Member, long>? mightOf = null) =>
    [
        .. guild.members.Select(member => (Member: member, Might: mightOf?.Invoke(member) ?? member.might))
            .OrderByDescending(ranked => ranked.Might).Select((ranked, index) => new Player
        {
            id = ranked.Member.id,
            name = ranked.Member.name,
            avatar = ranked.Member.avatar,
            kingdomFullId = ranked.Member.location is { } location ? $"{location.kingdomId}" : null,
            guildName = guild.name,
            guildTag = guild.tag,
            might = ranked.Might,
            place = index + 1,
        }),
    ];
}

public sealed class GuildRanking(RankingType type)
{
    public sealed record Guild
    {
        public string id = "", kingdomId = "", tag = "", name = "";
        public GuildBanner banner = new("", "", "", "");
        public long might;
        public int place;
    }

    public RankingType Type => type;
    public Guild[] guilds { get; internal set; } = [];
}
