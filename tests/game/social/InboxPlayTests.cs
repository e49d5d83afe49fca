using System.Text.Json.Nodes;
using Ostrevalde.Game.Social;

namespace Ostrevalde.Game.Tests.Social;

/// <summary>A letter from another player, on a real server.</summary>
public class InboxPlayTests : PlayTest
{
    [Fact]
    public void A_letter_arrives_while_the_inbox_is_open_and_is_answered()
    {
        Play();
        Open(Window.Type.Inbox);
        Press("Mail");
        var berta = Stranger;
        Finish(berta.Register("Berta"));
        Finish(berta.LogIn());
        var letter = new JsonObject
        {
            ["receiverId"] = UserManager.Instance.UserId, ["title"] = "Tea",
            ["body"] = "Come over"
        };
        Finish(berta.Ask("POST /inbox/send", letter));
        StepUntil("the letter lies there", () => Newest is { title: "Tea" });
        var id = Newest!.id;
        Press($"InboxEntry|{id}");
        StepUntil("it is read", () => InboxManager.Instance.GetMessageDetails<InboxMessageDetailsMail>(id)?.body == "Come over");
        Press("Reply");
        StepUntil("an answer is begun", () => Windows.GetTopType() == Window.Type.SendMessage && !Windows.IsBusy);
        World.Stage.Object.Find("Letter")!.Get<TextField>()!.Text = "With cake?";
        Press("SendMessage");
        StepUntil("it is on its way", () => Windows.GetTopType() == Window.Type.Inbox);
        var answer = Finish(berta.Ask("GET /inbox/category/mail"))[0]!;
        Assert.Equal("With cake?", $"{Finish(berta.Ask($"GET /inbox/read/{answer["_id"]}"))["body"]}");
    }

    static InboxMessage? Newest => InboxManager.Instance.GetMessages(InboxMessageCategory.Mail).FirstOrDefault();
}
