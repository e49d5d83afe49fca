using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Map;

static class BookmarkRoutes
{
    static readonly int most = Tables.Rows<KingdomRulesData>("kingdom_rules").First().player_bookmark_limit;

    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Bookmarks.Load, call => call.Player.Bookmarks.All.ToArray());
        routes.On(ServerMethods.Bookmarks.Add, (call, body) => call.Player.Bookmarks.Add(body, most));
        routes.On(ServerMethods.Bookmarks.Edit, (call, body) => call.Player.Bookmarks.Rename(call.Path(0), body.name));
        routes.On(ServerMethods.Bookmarks.Delete, call => call.Player.Bookmarks.Delete(call.Path(0)));
        routes.On(ServerMethods.Bookmarks.GuildLoad, _ => []);
        routes.On(ServerMethods.Bookmarks.GuildAdd);
        routes.On(ServerMethods.Bookmarks.GuildEdit);
        routes.On(ServerMethods.Bookmarks.GuildDelete);
    }
}
