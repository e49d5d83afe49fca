namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Chats
    {
        public static readonly Method
            KingdomChatSend = new(1101, POST, "/chat/kingdom/send"),
            KingdomChatHistory = new(1102, GET, "/chat/kingdom/history"),
            GuildChatSend = new(1103, POST, "/chat/guild/send"),
            GuildChatHistory = new(1104, GET, "/chat/guild/history"),
            DiplomacyChatHistory = new(1105, GET, "/chat/diplomacy/history/{0}"),
            DiplomacyChatDelete = new(1106, DELETE, "/chat/diplomacy/delete/{0}");
    }
}

partial class Topics
{
    public static readonly Topic
        DiplomacyConnect = new(Channels.Personal, "CONNECT_DIPLOMACY"),
        DiplomacyDisconnect = new(Channels.Personal, "DISCONNECT_DIPLOMACY"),
        AddChatMessage = new(null, "CHAT"),
        DeleteChatMessage = new(Channels.Diplomacy, "DELETE_MESSAGE");
}
