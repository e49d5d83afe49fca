namespace Ostrevalde.Server.Http;

sealed class CoreRoutes(Catalogue catalogue)
{
    // They never change while the server runs. Written in the background, like the tables.
    readonly Task<Answer> versions = Task.Run(() => Answer.Ok(new { server = GameServer.Version, content = catalogue.Version }));
    readonly Task<Answer> contentVersions = Task.Run(() => Answer.Ok(new
    {
        target = catalogue.Version, sheets = catalogue.All.Select(table => new { name = table.Name, version = table.Version }),
    }));

    public void Map(RouteTable routes)
    {
        routes.Open(1201, "HEAD /core/ping", _ => Answer.Done);
        routes.Open(1204, "GET /core/version", _ => versions.GetAwaiter().GetResult());
        routes.Player(1205, "GET /core/time", _ => Answer.Done);
        routes.Debug(1299, "POST /debug/bug/report");
        // The client fetches content past its request queue, so these have no code in its endpoint table.
        routes.Open(0, "GET /content/meta", _ => contentVersions.GetAwaiter().GetResult());
        routes.Open(0, "GET /content/single/{version}/{table}", ContentTable);
    }

    Answer ContentTable(Call call) =>
        new(200, Refuse.IfNull(catalogue.All.FirstOrDefault(table => table.Name == call.Path("table")), "table").Text);
}
