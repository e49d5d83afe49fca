using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Http;

/// <summary>What a client asks before anything else: is anybody there, what time is it, and what has changed.</summary>
sealed class CoreRoutes(Catalogue catalogue)
{
    // Written in the background, because the first client comes a moment later.
    readonly Task<Answer> versions = Task.Run(() => Answer.Ok(new { server = GameServer.Version, content = catalogue.Version }));

    public void Map(RouteTable routes)
    {
        routes.Open(1201, "HEAD /core/ping", _ => Answer.Done);
        routes.Open(1204, "GET /core/version", _ => versions.GetAwaiter().GetResult());
        routes.Player(1205, "GET /core/time", _ => Answer.Done);
        routes.Debug(1299, "POST /debug/bug/report");
    }
}
