using Ostrevalde.Server.Guilds;

namespace Ostrevalde.Server.Rankings;

static class RankingRoutes
{
    const int Longest = 100;

    public static void Map(RouteTable routes)
    {
        routes.Player(801, "GET /leaderboard/overall/users", call => Players(call, _ => true));
        routes.Player(802, "GET /leaderboard/kingdom/{kingdom}/users", call => Players(call, player => player.Kingdom == call.Path("kingdom")));
        routes.Player(804, "GET /leaderboard/overall/guilds", call => Guilds(call, _ => true));
        routes.Player(805, "GET /leaderboard/elite/users", call => Players(call, _ => true));
        routes.Player(806, "GET /leaderboard/elite/guilds", call => Guilds(call, _ => true));
        routes.Player(807, "GET /leaderboard/kingdom/{kingdom}/guilds", call => Guilds(call, guild => guild.Kingdom == call.Path("kingdom")));
    }

    static Answer Players(Call call, Func<Player, bool> counts) => Ranked(call.World.Players.All.Where(counts), player => player.Might, (player, might, position) => new
    {
        _id = player.Id,
        name = player.Name,
        avatar = player.Heroes.Avatar,
        kingdom = player.Kingdom,
        guild = call.World.Guilds.Find(player.Guild) is { } guild ? new { name = guild.Name, tag = guild.Tag } : null,
        might,
        position,
    });

    static Answer Guilds(Call call, Func<Guild, bool> counts)
    {
        var members = call.World.Players.All.ToLookup(player => player.Guild);
        return Ranked(call.World.Guilds.All.Where(counts), guild => members[guild.Id].Sum(player => player.Might), (guild, might, position) => new
        {
            _id = guild.Id,
            kingdom = guild.Kingdom,
            tag = guild.Tag,
            name = guild.Name,
            banner = guild.Banner,
            might,
            position,
        });
    }

    static Answer Ranked<T>(IEnumerable<T> all, Func<T, long> mightOf, Func<T, long, int, object> describe) => Answer.Ok(
        all.Select(one => (One: one, Might: mightOf(one))).OrderByDescending(ranked => ranked.Might).Take(Longest).Select((ranked, index) => describe(ranked.One, ranked.Might, index + 1)));
}
