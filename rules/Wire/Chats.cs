namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Chats
    {
        public static readonly Method<ChatSendRequest, Nothing>
            KingdomChatSend = new(1101, POST, "/chat/kingdom/send", status: 204),
            GuildChatSend = new(1103, POST, "/chat/guild/send", status: 204);

        /// <summary>The newest lines; for the guild and its board with "?limit=",
        /// for the guild also with "&amp;skip=".</summary>
        public static readonly Method<ChatMessageResponse[]>
            KingdomChatHistory = new(1102, GET, "/chat/kingdom/history"),
            GuildChatHistory = new(1104, GET, "/chat/guild/history"),
            DiplomacyChatHistory = new(1105, GET, "/chat/diplomacy/history/{0}");

        public static readonly Method<Nothing> DiplomacyChatDelete = new(1106, DELETE, "/chat/diplomacy/delete/{0}",
            status: 204);
    }
}

partial class Topics
{
    /// <summary>A line, both ways. A pushed one has the line's id and its sender in the frame.</summary>
    public static readonly Topic<string>
        KingdomChat = new(Channels.Kingdom, "CHAT"),
        GuildChat = new(Channels.Guild, "CHAT"),
        DiplomacyChat = new(Channels.Diplomacy, "CHAT");

    /// <summary>The frame has the line's id.</summary>
    public static readonly Topic<Nothing> DeleteChatMessage = new(Channels.Diplomacy, "DELETE_MESSAGE");

    /// <summary>From the client, which from then on hears what is written on a guild's board.</summary>
    public static readonly Topic
        DiplomacyConnect = new(Channels.Personal, "CONNECT_DIPLOMACY"),
        DiplomacyDisconnect = new(Channels.Personal, "DISCONNECT_DIPLOMACY");
}

public static class ChatRules
{
    public const int LongestLine = 260, BoardCastleLevel = 8;
}

/// <summary>Who says something, or does it.</summary>
public sealed record Sender(string id = "", string name = "", string avatar = "", int rank = 0, string tag = "");

public sealed record ChatSendRequest(string payload);
public sealed record ChatMessageResponse(string _id, Sender? sender, string payload, DateTime ts);
