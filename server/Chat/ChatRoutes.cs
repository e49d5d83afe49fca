namespace Ostrevalde.Server.Chat;

static class ChatRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Chats.KingdomChatSend);
        routes.On(ServerMethods.Chats.KingdomChatHistory, Answer.EmptyList);
        routes.On(ServerMethods.Chats.GuildChatSend);
        routes.On(ServerMethods.Chats.GuildChatHistory, Answer.EmptyList);
        routes.On(ServerMethods.Chats.DiplomacyChatHistory);
        routes.On(ServerMethods.Chats.DiplomacyChatDelete);
    }
}
