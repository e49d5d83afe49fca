namespace Ostrevalde.Server.Http;

sealed class CoreRoutes(Catalogue catalogue)
{
    public void Map(RouteTable routes)
    {
        routes.Open(1201, "HEAD /core/ping", _ => Answer.Done);
        routes.Open(1204, "GET /core/version", _ => Answer.Ok(new { server = GameServer.Version, content = catalogue.Version }));
        routes.Player(1205, "GET /core/time", _ => Answer.Done);
        routes.Debug(1299, "POST /debug/bug/report");
        // The client fetches content past its request queue, so these have no code in its endpoint table.
        routes.Open(0, "GET /content/meta", ContentVersions);
        routes.Open(0, "GET /content/single/{version}/{table}", ContentTable);
    }

    Answer ContentVersions(Call call) =>
        Answer.Ok(new { target = catalogue.Version, sheets = catalogue.All.Select(table => new { name = table.Name, version = table.Version }) });

    Answer ContentTable(Call call) =>
        new(200, Refuse.IfNull(catalogue.All.FirstOrDefault(table => table.Name == call.Path("table")), "table").Text);
}
