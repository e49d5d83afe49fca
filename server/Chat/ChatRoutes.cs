using Ostrevalde.Server.Guilds;

namespace Ostrevalde.Server.Chat;

static class ChatRoutes
{
    const int MostLines = 100;

    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Chats.KingdomChatSend,
            (call, line) => Conversation.Hear(call, call.Player, Channels.Kingdom, null, line.payload));
        routes.On(ServerMethods.Chats.GuildChatSend,
            (call, line) => Conversation.Hear(call, call.Player, Channels.Guild, null, line.payload));
        routes.On(ServerMethods.Chats.KingdomChatHistory, call => Read(call, new(Channels.Kingdom, call.Player.Kingdom)));
        routes.On(ServerMethods.Chats.GuildChatHistory,
            call => Read(call, new(Channels.Guild, GuildRoutes.OwnGuild(call).Id)));
        routes.On(ServerMethods.Chats.DiplomacyChatHistory,
            call => Read(call, new(Channels.Diplomacy, GuildRoutes.Named(call).Id)));
        routes.On(ServerMethods.Chats.DiplomacyChatDelete, Delete);
    }

    static ChatMessageResponse[] Read(Call call, ChatRoom room) =>
        [.. call.World.ChatLog.Read(room, Math.Min(Number(call, "limit", otherwise: MostLines), MostLines),
            Number(call, "skip", otherwise: 0)).Select(line => line.ToWire(call.Language))];

    static int Number(Call call, string query, int otherwise)
    {
        if (call.Query(query) is not { } text) return otherwise;
        Refuse.If(!int.TryParse(text, out var number) || number < 0, query);
        return number;
    }

    static void Delete(Call call)
    {
        var room = new ChatRoom(Channels.Diplomacy, GuildRoutes.OwnGuild(call, right => right.delete_diplomacy_board).Id);
        Refuse.If(!call.World.ChatLog.Delete(room, call.Path(0)), "line");
        foreach (var listener in Conversation.ListenersOf(call, room))
            call.PushTo(listener, Topics.DeleteChatMessage, new(), id: call.Path(0));
    }
}
