using Ostrevalde.Game.Guild;

namespace Ostrevalde.Game.Social;

public enum RankingType
{
    GuildPlayers, KingdomPlayers, OverallPlayers, KingdomGuilds, OverallGuilds, ElitePlayers,
    EliteGuilds
}

/// <summary>Who is the strongest. A board stays as it is until it is loaded anew.</summary>
public sealed class RankingManager : MonoSingleton<RankingManager>
{
    readonly PlayerRanking[] playerRankings =
        [new(RankingType.GuildPlayers), new(RankingType.KingdomPlayers), new(RankingType.OverallPlayers),
            new(RankingType.ElitePlayers)];
    readonly GuildRanking[] guildRankings = [new(RankingType.KingdomGuilds), new(RankingType.OverallGuilds),
        new(RankingType.EliteGuilds)];

    public static readonly Event<RankingType> RankingLoadedEvent = new();

    public PlayerRanking? GetPlayerRanking(RankingType type) => Array.Find(playerRankings, ranking => ranking.Type == type);
    public GuildRanking? GetGuildRanking(RankingType type) => Array.Find(guildRankings, ranking => ranking.Type == type);

    /// <param name="kingdomFullId">Asked for by the kingdom's board alone.</param>
    public void LoadPlayerRanking(RankingType type, string? kingdomFullId = null)
    {
        if (type == RankingType.KingdomPlayers && string.IsNullOrEmpty(kingdomFullId)) return;
        Ask(type switch
        {
            RankingType.KingdomPlayers => ServerMethods.Rankings.GetKingdom.At(kingdomFullId!),
            RankingType.ElitePlayers => ServerMethods.Rankings.GetElitePlayers,
            _ => ServerMethods.Rankings.GetOverall,
        }, rows => PlayersLoaded(type, rows));
    }

    public void LoadGuildsRanking(RankingType type, string? kingdomFullId = null)
    {
        if (type == RankingType.KingdomGuilds && string.IsNullOrEmpty(kingdomFullId)) return;
        Ask(type switch
        {
            RankingType.KingdomGuilds => ServerMethods.Rankings.GetKingdomGuilds.At(kingdomFullId!),
            RankingType.EliteGuilds => ServerMethods.Rankings.GetEliteGuilds,
            _ => ServerMethods.Rankings.GetGuilds,
        }, rows => GuildsLoaded(type, rows));
    }

    /// <summary>The own guild's members are known already, so nobody has to be asked.</summary>
    public void LoadPlayerRankingGuild()
    {
        var guild = GuildManager.Instance.GetOwnGuildInfo();
        Replace(RankingType.GuildPlayers, guild is null ? [] : PlayerRanking.Of(guild));
    }

    public void Replace(RankingType type, PlayerRanking.Player[] players)
    {
        GetPlayerRanking(type)!.players = players;
        RankingLoadedEvent.Invoke(type);
    }

    public void Replace(RankingType type, GuildRanking.Guild[] guilds)
    {
        GetGuildRanking(type)!.guilds = guilds;
        RankingLoadedEvent.Invoke(type);
    }

    void PlayersLoaded(RankingType type, RankingPlayerResponse[] rows) => Replace(type,
        [.. rows.Select((row, index) => new PlayerRanking.Player
        {
            id = row._id,
            name = row.name,
            avatar = row.avatar,
            kingdomFullId = row.kingdom,
            guildName = row.guild?.name,
            guildTag = row.guild?.tag,
            might = (long)row.might,
            place = row.position > 0 ? row.position : index + 1,
        })]);

    void GuildsLoaded(RankingType type, RankingGuildResponse[] rows)
    {
        // Unlike players, guilds without a place are counted among themselves.
        var unplaced = 0;
        Replace(type, [.. rows.Select(row => new GuildRanking.Guild
        {
            id = row._id,
            kingdomId = row.kingdom,
            tag = row.tag,
            name = row.name,
            banner = row.banner ?? new("", "", "", ""),
            might = (long)row.might,
            place = row.position > 0 ? row.position : ++unplaced,
        })]);
    }
}
