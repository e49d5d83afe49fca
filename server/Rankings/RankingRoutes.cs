namespace Ostrevalde.Server.Rankings;

static class RankingRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.Player(801, "GET /leaderboard/overall/users", Players);
        routes.Player(802, "GET /leaderboard/kingdom/{kingdom}/users", PlayersOfKingdom);
        routes.Player(804, "GET /leaderboard/overall/guilds", Answer.EmptyList);
        routes.Player(805, "GET /leaderboard/elite/users", Players);
        routes.Player(806, "GET /leaderboard/elite/guilds", Answer.EmptyList);
        routes.Player(807, "GET /leaderboard/kingdom/{kingdom}/guilds", Answer.EmptyList);
    }

    static Answer Players(Call call) => Ranked(call.World.Players.All);

    static Answer PlayersOfKingdom(Call call) => Ranked(call.World.Players.All.Where(player => player.Kingdom == call.Path("kingdom")));

    static Answer Ranked(IEnumerable<Player> players) => Answer.Ok(players.OrderByDescending(player => player.Might).Take(100).Select((player, index) => new
    {
        _id = player.Id,
        name = player.Name,
        avatar = player.Heroes.Avatar,
        kingdom = player.Kingdom,
        might = player.Might,
        position = index + 1,
    }));
}
