using Ostrevalde.Server.Living;
using Ostrevalde.Server.Mates;

namespace Ostrevalde.Server.Chat;

/// <summary>What clients say on their sockets.</summary>
static class ChatFrames
{
    public static void Map(Hub hub)
    {
        hub.On(Topics.Connect.name, (step, player, _, _) =>
        {
            Habits.Greet(step, player);
            Days.Watch(step, player);
        });
        hub.On(Topics.KingdomChat.name, (step, player, connection, frame) =>
            Conversation.Hear(step, player, frame.channel, connection.Board, frame.payload ?? ""));
        hub.On(Topics.DiplomacyConnect.name, (_, _, connection, frame) => connection.Board = frame.diplomaticGuildId);
        hub.On(Topics.DiplomacyDisconnect.name, (_, _, connection, _) => connection.Board = null);
    }
}
