namespace Ostrevalde.Server.Marches;

static class MarchRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.Player(301, "GET /expedition/all/public-info");
        routes.Player(302, "GET /expedition/all/public-info/{kingdom}");
        routes.Player(303, "GET /expedition/info/{id}");
        routes.Player(304, "GET /expedition/own", Answer.EmptyList);
        routes.Player(305, "POST /expedition/start");
        routes.Player(306, "POST /expedition/cancel/{id}");
        routes.Player(307, "POST /expedition/speedup/{id}");
        routes.Player(310, "GET /watchtower/info", Answer.EmptyList);
        routes.Player(311, "GET /expedition/rallies", Answer.EmptyList);
        routes.Player(312, "POST /expedition/rally-ally/cancel");
        routes.Player(320, "GET /expedition/proto/all/public-info", NoMarches);
        routes.Player(321, "GET /expedition/proto/all/public-info/{kingdom}", NoMarches);
        routes.Player(313, "GET /army/military-assist", Assists);
        routes.Player(314, "GET /army/reinforce/limit/{player}", Reinforcements);
        routes.Player(315, "POST /expedition/military-assist/cancel");
        routes.Debug(399, "POST /debug/expedition/speedup");
        routes.Tool(1202, "POST /simulate/battle");
        routes.Tool(1203, "POST /simulate/attack-monster");
    }

    static Answer Assists(Call call) => Answer.Ok(new { garrison = Array.Empty<object>(), reinforce = Array.Empty<object>() });

    static Answer Reinforcements(Call call) => Answer.Ok(new { taken = 0, maxLimit = 0, embassyLevel = 0 });

    // An empty message is a list without marches.
    static Answer NoMarches(Call call) => Answer.Bytes([]);
}
