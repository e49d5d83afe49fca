using Ostrevalde.Game.Social;

namespace Ostrevalde.Game.Kingdom;

// What everybody in the home kingdom hears.
partial class KingdomMapManager
{
    const int FirstLines = 10;

    public ChatHandler Chat { get; } = new(ServerMethods.Chats.KingdomChatHistory, Topics.KingdomChat,
        ChatMessage.SenderType.Kingdom, hasPages: false);
}
