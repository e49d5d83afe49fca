using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Http;

/// <summary>What a client asks before anything else: is anybody there, what time is it, and what has changed.</summary>
sealed class CoreRoutes(Catalogue catalogue)
{
    // Written in the background, because the first client comes a moment later.
    readonly Task<Answer> versions =
        Task.Run(() => Answer.Ok(new { server = GameServer.Version, content = catalogue.Version }));

    public void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Other.Time, _ => Answer.Done);
        routes.On(ServerMethods.Other.Version, _ => versions.GetAwaiter().GetResult());
        routes.On(ServerMethods.Other.TimeVersioned, _ => Answer.Done);
    }
}
