using Ostrevalde.Server.Guilds;

namespace Ostrevalde.Server.Rankings;

static class RankingRoutes
{
    const int Longest = 100;

    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Rankings.GetOverall, call => Players(call, _ => true));
        routes.On(ServerMethods.Rankings.GetKingdom, call => Players(call, player => player.Kingdom == call.Path(0)));
        routes.On(ServerMethods.Rankings.GetGuilds, call => Guilds(call, _ => true));
        routes.On(ServerMethods.Rankings.GetElitePlayers, call => Players(call, _ => true));
        routes.On(ServerMethods.Rankings.GetEliteGuilds, call => Guilds(call, _ => true));
        routes.On(ServerMethods.Rankings.GetKingdomGuilds, call => Guilds(call, guild => guild.Kingdom == call.Path(0)));
    }

    static Answer Players(Call call, Func<Player, bool> counts) => Ranked(call.World.Players.All.Where(counts).OrderBy(player => player.Id), player => player.Might, (player, might, position) => new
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
