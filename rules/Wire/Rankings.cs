namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Rankings
    {
        public static readonly Method
            GetOverall = new(801, GET, "/leaderboard/overall/users"),
            GetKingdom = new(802, GET, "/leaderboard/kingdom/{0}/users"),
            GetGuilds = new(804, GET, "/leaderboard/overall/guilds"),
            GetElitePlayers = new(805, GET, "/leaderboard/elite/users"),
            GetEliteGuilds = new(806, GET, "/leaderboard/elite/guilds"),
            GetKingdomGuilds = new(807, GET, "/leaderboard/kingdom/{0}/guilds");
    }
}
