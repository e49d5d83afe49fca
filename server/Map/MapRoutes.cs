using Google.Protobuf;
using Ostrevalde.Server.Guilds;
using ServerCommunication.Protobuf;

namespace Ostrevalde.Server.Map;

static class MapRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Town.Relocate);
        routes.On(ServerMethods.Town.RelocateCheck);
        routes.On(ServerMethods.Town.DebugRelocate);
        routes.On(ServerMethods.Kingdoms.GetInfo, Home);
        routes.On(ServerMethods.Kingdoms.GetInfoById, Other);
        routes.On(ServerMethods.Kingdoms.GetArea);
        routes.On(ServerMethods.Kingdoms.GetScoutCost);
        routes.On(ServerMethods.Kingdoms.ProtoGetArea, Scan);
        routes.On(ServerMethods.Bookmarks.Load, Answer.EmptyList);
        routes.On(ServerMethods.Bookmarks.Add);
        routes.On(ServerMethods.Bookmarks.Edit);
        routes.On(ServerMethods.Bookmarks.Delete);
        routes.On(ServerMethods.Bookmarks.GuildLoad, Answer.EmptyList);
        routes.On(ServerMethods.Bookmarks.GuildAdd);
        routes.On(ServerMethods.Bookmarks.GuildEdit);
        routes.On(ServerMethods.Bookmarks.GuildDelete);
    }

    const int ScanRange = 16;

    static Answer Home(Call call) => Kingdom(call, call.Player.Kingdom);

    static Answer Other(Call call) => Kingdom(call, call.Path(0));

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
        var (x, y) = (call.Number(1), call.Number(2));
        bool IsNear(int[] castle) => double.Hypot((double)castle[0] - x, (double)castle[1] - y) <= ScanRange;
        var castles = call.World.Players.All.Where(player => player.Kingdom == call.Path(0) && IsNear(player.Castle))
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
