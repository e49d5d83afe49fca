namespace Ostrevalde.Server.Http;

static class CoreRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.Open(1201, "HEAD /core/ping", _ => Answer.Done);
        routes.Open(1204, "GET /core/version", call => Answer.Ok(new { server = GameServer.Version, content = call.Catalogue.Version }));
        routes.Player(1205, "GET /core/time", _ => Answer.Done);
        // The client fetches content past its request queue, so these have no code in its endpoint table.
        routes.Open(0, "GET /content/meta", ContentVersions);
        routes.Open(0, "GET /content/single/{version}/{table}", ContentTable);
    }

    static Answer ContentVersions(Call call) =>
        Answer.Ok(new { target = call.Catalogue.Version, sheets = call.Catalogue.All.Select(table => new { name = table.Name, version = table.Version }) });

    static Answer ContentTable(Call call) =>
        new(200, Refuse.IfNull(call.Catalogue.All.FirstOrDefault(table => table.Name == call.Path("table")), "table").Text);
}
