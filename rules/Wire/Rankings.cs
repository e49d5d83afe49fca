namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Rankings
    {
        public static readonly Method<RankingPlayerResponse[]>
            GetOverall = new(801, GET, "/leaderboard/overall/users"),
            GetKingdom = new(802, GET, "/leaderboard/kingdom/{0}/users"),
            GetElitePlayers = new(805, GET, "/leaderboard/elite/users");

        public static readonly Method<RankingGuildResponse[]>
            GetGuilds = new(804, GET, "/leaderboard/overall/guilds"),
            GetEliteGuilds = new(806, GET, "/leaderboard/elite/guilds"),
            GetKingdomGuilds = new(807, GET, "/leaderboard/kingdom/{0}/guilds");
    }
}

/// <param name="position">Counted from 1; 0 leaves the counting to the reader.</param>
public sealed record RankingPlayerResponse(string _id = "", string name = "", string avatar = "", string kingdom = "",
    RankingPlayerResponse.Guild? guild = null, double might = 0, int position = 0)
{
    public sealed record Guild(string? name, string? tag);
}

public sealed record RankingGuildResponse(string _id = "", string kingdom = "", string tag = "", string name = "",
    GuildBanner? banner = null, double might = 0, int position = 0);
