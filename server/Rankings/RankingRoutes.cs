using Ostrevalde.Server.Guilds;

namespace Ostrevalde.Server.Rankings;

sealed class RankingRoutes
{
    const int Longest = 100, MostKept = 100;
    static readonly TimeSpan fresh = TimeSpan.FromSeconds(10);

    readonly Dictionary<string, (DateTime Until, Answer Answer)> kept = [];

    public static void Map(RouteTable routes) => new RankingRoutes().Offer(routes);

    void Offer(RouteTable routes)
    {
        routes.On(ServerMethods.Rankings.GetOverall, Keep(call => Players(call, _ => true)));
        routes.On(ServerMethods.Rankings.GetKingdom, Keep(call => Players(call, player => player.Kingdom == call.Path(0))));
        routes.On(ServerMethods.Rankings.GetGuilds, Keep(call => Guilds(call, _ => true)));
        routes.On(ServerMethods.Rankings.GetElitePlayers, Keep(call => Players(call, _ => true)));
        routes.On(ServerMethods.Rankings.GetEliteGuilds, Keep(call => Guilds(call, _ => true)));
        routes.On(ServerMethods.Rankings.GetKingdomGuilds, Keep(call => Guilds(call, guild => guild.Kingdom == call.Path(0))));
    }

    /// <summary>To add up everybody's might takes a while, and a ranking is as good some seconds later.</summary>
    Func<Call, Answer> Keep(Func<Call, Answer> rank) => call =>
    {
        var address = string.Join('/', call.Segments);
        if (kept.TryGetValue(address, out var known) && known.Until > call.Now) return known.Answer;
        if (kept.Count == MostKept) kept.Clear();
        return (kept[address] = (call.Now + fresh, rank(call))).Answer;
    };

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
