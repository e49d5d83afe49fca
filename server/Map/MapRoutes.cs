using Google.Protobuf;
using Ostrevalde.Server.Guilds;
using ServerCommunication.Protobuf;

namespace Ostrevalde.Server.Map;

static class MapRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.Player(109, "POST /town/relocate");
        routes.Player(110, "POST /town/relocate/check");
        routes.Debug(196, "POST /debug/relocate");
        routes.Player(401, "GET /kingdom", Home);
        routes.Player(402, "GET /kingdom/get/{kingdom}", Other);
        routes.Player(403, "GET /field/{kingdom}/scan/{x}/{y}");
        routes.Player(404, "GET /field/scout/cost/{x}/{y}");
        routes.Player(405, "GET /field/proto/{kingdom}/scan/{x}/{y}", Scan);
        routes.Player(1301, "GET /user/bookmark/", Answer.EmptyList);
        routes.Player(1302, "POST /user/bookmark/add");
        routes.Player(1303, "PATCH /user/bookmark/edit/{id}");
        routes.Player(1304, "DELETE /user/bookmark/delete/{id}");
        routes.Player(1311, "GET /guild/bookmark/", Answer.EmptyList);
        routes.Player(1312, "POST /guild/bookmark/add");
        routes.Player(1313, "PATCH /guild/bookmark/edit/{id}");
        routes.Player(1314, "DELETE /guild/bookmark/delete/{id}");
    }

    const int ScanRange = 16;

    static Answer Home(Call call) => Kingdom(call, call.Player.Kingdom);

    static Answer Other(Call call) => Kingdom(call, call.Path("kingdom"));

    static Answer Kingdom(Call call, string id)
    {
        Refuse.If(id != call.Player.Kingdom, "kingdom", "NoSuchKingdom");
        return Answer.Ok(new
        {
            _id = id,
            // The client expects half of the edge.
            mapLevels = new[] { new { map_lvl = 1, map_size = Places.Edge / 2 } },
            castle_xy = call.Player.Castle,
            monstersCleanTs = Resets.NextDaily(call.Now),
        });
    }

    static Answer Scan(Call call)
    {
        var (x, y) = (call.Number("x"), call.Number("y"));
        bool IsNear(int[] castle) => double.Hypot((double)castle[0] - x, (double)castle[1] - y) <= ScanRange;
        var castles = call.World.Players.All.Where(player => player.Kingdom == call.Path("kingdom") && IsNear(player.Castle))
            .Select(player => Castle(player, call.World.Guilds.Find(player.Guild)));
        return Answer.Bytes(new RouteScanArea { Center = { (uint)x, (uint)y }, Range = ScanRange, Locations = { castles } }.ToByteArray());
    }

    static ScanField Castle(Player player, Guild? guild) => new()
    {
        Xy = { player.Castle.Select(part => (uint)part) },
        Entity = ScanField.Types.Entity.Town,
        Lvl = (uint)player.Town.HighestLevel("castle"),
        User = new ScanPlayer
        {
            Id = player.Id,
            Name = player.Name,
            Race = Enum.Parse<ScanPlayer.Types.Race>(player.Race, ignoreCase: true),
            Guild = guild is null ? null : new() { Name = guild.Name, Tag = guild.Tag },
        },
    };
}
