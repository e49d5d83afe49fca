using Ostrevalde.Game.Guild;
using Ostrevalde.Game.Social;

namespace Ostrevalde.Game.Tests.Social;

/// <summary>Lines that are said, and histories that are loaded, at the same time.</summary>
public class ChatHandlerTests : GameTest
{
    static GuildManager Guild => GuildManager.Instance;

    static ChatMessageResponse Line(int id) => new($"{id}", new("eve", "Eve"), $"Line {id}", DateTime.UnixEpoch.AddHours(id));

    /// <summary>Answers to the first question leave once somebody lets them go.</summary>
    TaskCompletionSource Ask(ServerMethods.Method history, Action load, params ChatMessageResponse[][] answers)
    {
        // It is there from the start, or it would have missed the question.
        _ = RequestActivityMonitor.Instance;
        LogIn();
        var way = new TaskCompletionSource();
        Server.Answer(history, _ => new(200, answers[Math.Min(Server.Count(history), answers.Length) - 1]));
        Server.Pause = way.Task;
        load();
        StepUntil("the server is asked", () => Server.Count(history) == 1);
        return way;
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_line_that_is_said_while_older_ones_are_loaded_is_not_missed(bool inChat)
    {
        var history = inChat ? (ServerMethods.Method)ServerMethods.Chats.GuildChatHistory
            : ServerMethods.Chats.DiplomacyChatHistory;
        var way = Ask(history, () =>
        {
            if (inChat) Guild.Chat.LoadHistory(10);
            else
            {
                Guild.DiplomacyChat.Connect("gltb");
                Guild.DiplomacyChat.LoadHistory(10);
            }
        }, [Line(1)], [Line(2), Line(1)]);
        Push(new(inChat ? "GUILD" : "DIPLOMATIC", "CHAT")
        {
            _id = "2", sender = new("eve", "Eve"), data = "Line 2", timestamp = Line(2).ts.ToTimestamp(),
        });
        way.SetResult();
        StepUntil("both are there", () => (inChat ? Guild.Chat.messages : Guild.DiplomacyChat.messages)
            .Select(line => line.body).SequenceEqual(["Line 1", "Line 2"]));
    }

    [Fact]
    public void What_was_missed_while_a_history_was_on_its_way_is_asked_for()
    {
        var way = Ask(ServerMethods.Chats.GuildChatHistory, () => Guild.Chat.LoadHistory(1), [Line(1)], [Line(3)], [Line(2)],
            [Line(1)]);
        Guild.Chat.LoadHistory(1);
        way.SetResult();
        StepUntil("all is answered", () => !RequestQueue.HasAnyQueuedRequests);
        Assert.Equal(["Line 1", "Line 2", "Line 3"], Guild.Chat.messages.Select(line => line.body));
    }

    [Fact]
    public void Nobody_reads_the_talk_of_one_guild_in_another()
    {
        var way = Ask(ServerMethods.Chats.GuildChatHistory, () => Guild.Chat.LoadHistory(10), [Line(1)], [Line(2)]);
        Guild.Chat.Clear();
        Guild.Chat.LoadHistory(10);
        way.SetResult();
        StepUntil("all is answered", () => !RequestQueue.HasAnyQueuedRequests);
        Assert.Equal(["Line 2"], Guild.Chat.messages.Select(line => line.body));
    }
}
