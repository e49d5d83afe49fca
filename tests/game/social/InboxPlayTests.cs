using System.Text.Json.Nodes;
using Ostrevalde.Game.Social;

namespace Ostrevalde.Game.Tests.Social;

/// <summary>A letter from another player, on a real server.</summary>
public class InboxPlayTests : PlayTest
{
    [Fact]
    public void A_letter_arrives_while_the_inbox_is_open()
    {
        Play();
        Open(Window.Type.Inbox);
        Press("Mail");
        var berta = Stranger;
        Finish(berta.Register("Berta"));
        Finish(berta.LogIn());
        var letter = new JsonObject { ["receiverId"] = UserManager.Instance.UserId, ["title"] = "Tea",
            ["body"] = "Come over" };
        Finish(berta.Ask("POST /inbox/send", letter));
        StepUntil("the letter lies there", () => InboxManager.Instance.GetMessages(InboxMessageCategory.Mail).Count == 1);
        var id = InboxManager.Instance.GetMessages(InboxMessageCategory.Mail)[0].id;
        Press($"InboxEntry|{id}");
        StepUntil("it is read",
            () => InboxManager.Instance.GetMessageDetails<InboxMessageDetailsMail>(id)?.body == "Come over");
        StepUntil("it is open", () => Windows.GetTopType() == Window.Type.InboxDetailsMail);
    }
}
