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
        routes.On(ServerMethods.Rankings.GetOverall, BestPlayers((_, _) => true));
        routes.On(ServerMethods.Rankings.GetKingdom, BestPlayers((call, player) => player.Kingdom == call.Path(0)));
        routes.On(ServerMethods.Rankings.GetElitePlayers, BestPlayers((_, _) => true));
        routes.On(ServerMethods.Rankings.GetGuilds, BestGuilds((_, _) => true));
        routes.On(ServerMethods.Rankings.GetKingdomGuilds, BestGuilds((call, guild) => guild.Kingdom == call.Path(0)));
        routes.On(ServerMethods.Rankings.GetEliteGuilds, BestGuilds((_, _) => true));
    }

    Func<Call, RankingPlayerResponse[]> BestPlayers(Func<Call, Player, bool> counts) => call =>
        Best(Keep(call, () => Players(call, player => counts(call, player))), row => row._id == call.PlayerId);

    Func<Call, RankingGuildResponse[]> BestGuilds(Func<Call, Guild, bool> counts) => call =>
        Best(Keep(call, () => Guilds(call, guild => counts(call, guild))), row => row._id == call.Player.Guild);

    /// <summary>The first hundred, and whoever asks with his own place, however far down that is.</summary>
    static TRow[] Best<TRow>(TRow[] all, Func<TRow, bool> isOwn) => [.. all.Take(Longest), .. all.Skip(Longest).Where(isOwn)];

    /// <summary>To add up everybody's might takes a while, and a ranking is as good some seconds later.</summary>
    TRow[] Keep<TRow>(Call call, Func<TRow[]> rank)
    {
        var address = string.Join('/', call.Segments);
        if (kept.TryGetValue(address, out var known) && known.Until > call.Now) return (TRow[])known.Board;
        if (kept.Count == MostKept) kept.Clear();
        var board = rank();
        kept[address] = (call.Now + fresh, board);
        return board;
    }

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
        .. all.Select(one => (One: one, Might: mightOf(one))).OrderByDescending(ranked => ranked.Might)
            .Select((ranked, index) => describe(ranked.One, ranked.Might, index + 1)),
    ];
}
