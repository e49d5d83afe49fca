namespace Ostrevalde.Server.Heroes;

static class HeroRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Heroes.Get, All);
        routes.On(ServerMethods.Heroes.SetStation);
        routes.On(ServerMethods.Heroes.Upgrade);
        routes.On(ServerMethods.Heroes.ShortenUpgrade);
        routes.On(ServerMethods.Heroes.UseExpItem);
        routes.On(ServerMethods.Heroes.Uprank);
        routes.On(ServerMethods.Heroes.ShortenUprank);
        routes.On(ServerMethods.Heroes.SetGear);
        routes.On(ServerMethods.Heroes.DebugEditHero);
        routes.On(ServerMethods.Heroes.DebugEditAllHeroes);
        routes.On(ServerMethods.Heroes.DebugResetHero);
        routes.On(ServerMethods.Heroes.DebugResetAllHeroes);
    }

    static Answer All(Call call) => Answer.Ok(call.Player.Heroes.Heroes.Select(hero => hero.ToWire(hero.Id == call.Player.Heroes.Leader)));
}
