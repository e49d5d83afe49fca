using Ostrevalde.Server.Guilds;

namespace Ostrevalde.Server.Rankings;

sealed class RankingRoutes
{
    const int Longest = 100, MostKept = 100;
    static readonly TimeSpan fresh = TimeSpan.FromSeconds(10);

    readonly Dictionary<string, (DateTime Until, object Board)> kept = [];

    public static void Map(RouteTable routes) => new RankingRoutes().Offer(routes);

    void Offer(RouteTable routes)
    {
        routes.On(ServerMethods.Rankings.GetOverall, Keep(call => Players(call, _ => true)));
        routes.On(ServerMethods.Rankings.GetKingdom, Keep(call => Players(call, player => player.Kingdom == call.Path(0))));
        routes.On(ServerMethods.Rankings.GetGuilds, Keep(call => Guilds(call, _ => true)));
        routes.On(ServerMethods.Rankings.GetElitePlayers, Keep(call => Players(call, _ => true)));
        routes.On(ServerMethods.Rankings.GetEliteGuilds, Keep(call => Guilds(call, _ => true)));
        routes.On(ServerMethods.Rankings.GetKingdomGuilds,
            Keep(call => Guilds(call, guild => guild.Kingdom == call.Path(0))));
    }

    /// <summary>To add up everybody's might takes a while, and a ranking is as good some seconds later.</summary>
    Func<Call, T> Keep<T>(Func<Call, T> rank) where T : class => call =>
    {
        var address = string.Join('/', call.Segments);
        if (kept.TryGetValue(address, out var known) && known.Until > call.Now) return (T)known.Board;
        if (kept.Count == MostKept) kept.Clear();
        var board = rank(call);
        kept[address] = (call.Now + fresh, board);
        return board;
    };

    static RankingPlayerResponse[] Players(Call call, Func<Player, bool> counts) =>
        Ranked(call.World.Players.All.Where(counts).OrderBy(player => player.Id), player => player.Might,
            (player, might, position) => new RankingPlayerResponse(player.Id, player.Name, player.Heroes.Avatar,
                player.Kingdom, GuildOf(call, player), might, position));

    static RankingPlayerResponse.Guild? GuildOf(Call call, Player player) =>
        call.World.Guilds.Find(player.Guild) is { } guild ? new(guild.Name, guild.Tag) : null;

    static RankingGuildResponse[] Guilds(Call call, Func<Guild, bool> counts)
    {
        var members = call.World.Players.All.ToLookup(player => player.Guild);
        return Ranked(call.World.Guilds.All.Where(counts), guild => members[guild.Id].Sum(player => player.Might),
            (guild, might, position) => new RankingGuildResponse(guild.Id, guild.Kingdom, guild.Tag, guild.Name,
                guild.Banner, might, position));
    }

    static TRow[] Ranked<T, TRow>(IEnumerable<T> all, Func<T, long> mightOf, Func<T, long, int, TRow> describe) =>
    [
        .. all.Select(one => (One: one, Might: mightOf(one))).OrderByDescending(ranked => ranked.Might).Take(Longest)
            .Select((ranked, index) => describe(ranked.One, ranked.Might, index + 1)),
    ];
}
