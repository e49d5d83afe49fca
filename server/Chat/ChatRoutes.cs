namespace Ostrevalde.Server.Chat;

static class ChatRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.Player(1101, "POST /chat/kingdom/send");
        routes.Player(1102, "GET /chat/kingdom/history", Answer.EmptyList);
        routes.Player(1103, "POST /chat/guild/send");
        routes.Player(1104, "GET /chat/guild/history", Answer.EmptyList);
        routes.Player(1105, "GET /chat/diplomacy/history/{guild}");
        routes.Player(1106, "DELETE /chat/diplomacy/delete/{id}");
    }
}
