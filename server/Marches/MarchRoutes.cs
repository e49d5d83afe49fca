using ServerCommunication.Protobuf;

namespace Ostrevalde.Server.Marches;

static class MarchRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Expeditions.Get);
        routes.On(ServerMethods.Expeditions.GetByKingdom);
        routes.On(ServerMethods.Expeditions.GetById, call => Refuse.IfNull(call.World.Marches.Look(call.Path(0)),
            "march", ServerError.ExpeditionDoesNotExists).ToPublic(call));
        routes.On(ServerMethods.Expeditions.GetOwn,
            call => call.MarchesOf(call.PlayerId!).Select(march => march.ToOwnWire(call)).ToArray());
        routes.On(ServerMethods.Expeditions.ProtoGet, call => List(call, call.Player.Kingdom));
        routes.On(ServerMethods.Expeditions.ProtoGetByKingdom, call => List(call, call.Path(0)));
        routes.On(ServerMethods.Expeditions.Start, (call, body) => Told(call, Marching.Send(call, call.Player, body)));
        routes.On(ServerMethods.Expeditions.Recall, Recall);
        routes.On(ServerMethods.Expeditions.Shorten, Shorten);
        routes.On(ServerMethods.Expeditions.DebugShorten,
            (call, body) => Marching.Hurry(call, Own(call, body.id), body.percent));
        routes.On(ServerMethods.Expeditions.GetHostileInfo, Watchtower.Look);
    }

    static RoutePublicExpeditions List(Call call, string kingdom) => new()
    {
        Expeditions =
        {
            call.World.Marches.All.Where(march => march.Kingdom == kingdom).Select(march => march.ToPublic(call)),
        },
    };

    static ExpeditionStatusResponse Recall(Call call)
    {
        var march = Own(call, call.Path(0));
        Marching.Recall(call, call.Player, march);
        return Told(call, march);
    }

    static ExpeditionStatusResponse Shorten(Call call, ExpeditionShortenRequest body)
    {
        var march = Own(call, call.Path(0));
        Marching.Hurry(call, call.Player, march, body.item_id);
        return Told(call, march);
    }

    static ExpeditionStatusResponse Told(Call call, March march) => march.ToWire(call, new ExpeditionStatusResponse());

    static March Own(Call call, string id)
    {
        var march = call.World.Marches.Find(id);
        Refuse.If(march?.Player != call.PlayerId, "march", ServerError.ExpeditionDoesNotExists);
        return march!;
    }
}
