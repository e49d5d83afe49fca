using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Main;

namespace Ostrevalde.Game.Social;

/// <summary>An inbox on a quiet day, on no day, and after a long journey.</summary>
sealed class InboxScenes : ISceneFile
{
    static readonly (string Type, string Title, string Sender)[] heads =
    [
        ("system_event", "<text_mail_recovery_title>", ""), ("mail_private", "Your goat is in my garden", "Dunna Doorstop"),
        ("mail_guild", "Rally at dawn", "Ilveth"), (InboxMessageTypes.ReportBattleOffensive, "<text_attack_won>", "Grumbold"),
        ("mail_private", "Re: The goat", "Osk"),
    ];

    static InboxManager Inbox => InboxManager.Instance;

    public void Add()
    {
        Scenes.Add("inbox", () => Open(12));
        Scenes.Add("inbox, empty", () => Open(0));
        Scenes.Add("inbox, full", () => Open(8_400, repeat: 6));
        Scenes.Add("inbox, mail", () => OpenMail("<text_mail_recovery>", 1));
        Scenes.Add("inbox, new letter", () => Write(new("Grumbold")));
        Scenes.Add("inbox, letter to all", () => Write(new(isGuildMessage: true)));
        Scenes.Add("inbox, long mail", () =>
            OpenMail(string.Concat(Enumerable.Repeat("The goat has eaten the <b>other</b> half as well. ", 60)), 8));
    }

    public static void Open(int count, int repeat = 1)
    {
        SampleBag.Fill();
        MainScenes.PrepareRequests();
        Inbox.DebugClear();
        // All that there is has been loaded.
        foreach (var group in Enum.GetValues<InboxMessageCategory>().Select(Inbox.GetMessageGroup))
            (group.newerAvailable, group.isKnown) = (false, true);
        for (var i = 0; i < count; i++) Inbox.AddLocalMessage(Message(i, heads[i % heads.Length], repeat));
        MainScenes.Open(Window.Type.Inbox);
        World.Current.Stage.Press("Mail");
    }

    static void OpenMail(string body, int rewards)
    {
        Open(12);
        string[] things = ["speedup_60m", "shield_8h", "chest_oak"];
        Inbox.GetMessage("1")!.claimable = true;
        OpenMessage("1", InboxMessageTypes.MailPrivate, new InboxMessageDetailsMail(body,
            [.. Enumerable.Range(0, rewards).Select(i => new InboxMessageDetailsMail.Reward(things[i % 3], i + 1))]));
    }

    static void Write(SendMessageWindow.Data data)
    {
        Open(12);
        var type = data.isGuildMessage ? Window.Type.GuildSendMessage : Window.Type.SendMessage;
        WindowController.Instance.ForceOpen(null, type, data: data);
    }

    /// <summary>Opens a message of the list as if it had always been of that type.</summary>
    public static void OpenMessage(string id, string type, object details)
    {
        var message = Inbox.GetMessage(id)!;
        message.type = InboxHelper.ConvertMessageType(type);
        if (message.type > InboxMessageType.MailPrivate) message.title = "";
        message.details = details;
        message.detailsValid = true;
        WindowController.Instance.ForceOpen(null, InboxWindow.GetWindowType(message.type),
            data: new InboxMessageDetailsWindow.Data(id));
    }

    static InboxMessage Message(int number, (string Type, string Title, string Sender) head, int repeat) => new()
    {
        id = $"{number}",
        type = InboxHelper.ConvertMessageType(head.Type),
        category = InboxHelper.ExtractMessageCategory(head.Type),
        title = string.Join(" ", Enumerable.Repeat(head.Title, repeat)),
        sender = head.Sender == "" ? null : new(head.Sender, head.Sender),
        createDate = GameTime.UtcNow.AddHours(-number * 5),
        readDate = number % 4 == 2 ? GameTime.UtcNow : null,
    };
}
