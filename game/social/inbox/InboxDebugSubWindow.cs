using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Session;

namespace Ostrevalde.Game.Social;

/// <summary>The console's page about mail and reports. It also writes to other players.</summary>
public sealed class InboxDebugSubWindow : DebugSubWindow
{
    const int ManyMessages = 30;

    InboxMessageCategory activeCategory;
    InboxMessage? selectedMessage;
    string parsedDetails = "", rawDetails = "", messageToDelete = "", receiverName = "", receiverId = "";
    bool isUnknown;

    static InboxManager Inbox => InboxManager.Instance;
    static UserInfoCache Players => UserInfoCache.Instance;

    public override string Name => "Inbox";

    protected override void OnEnabled() => Follow(UserInfoCache.LoadErrorEvent, UserInfoLoadFailed);

    public override void OnGUI(IGui gui)
    {
        using var columns = gui.Row();
        using (gui.Scroll())
        {
            if (selectedMessage is null) DrawMessages(gui);
            else DrawDetails(gui, selectedMessage);
        }
        using (gui.Column()) DrawSending(gui);
    }

    void UserInfoLoadFailed(UserInfoCache.Error error) => isUnknown = true;

    void DrawMessages(IGui gui)
    {
        using (gui.Row())
            foreach (var category in Enum.GetValues<InboxMessageCategory>())
            {
                var counts = $"(U{Inbox.GetUnreadMessageCount(category)}|R{Inbox.GetReadMessageCount(category)})";
                if (gui.Choice($"{category} {counts}", category == activeCategory)) activeCategory = category;
            }
        var last = Inbox.GetLastMessageDate(activeCategory);
        using (gui.Row())
        {
            if (gui.Button("Load messages")) Inbox.LoadMessages(activeCategory);
            gui.Box($"Last category message date: {last}");
            if (last is { } known && !Inbox.HasOlderMessages(activeCategory, known)) gui.Box("No more messages");
            else if (gui.Button("Load more", enabled: last is not null)) Inbox.LoadMessages(activeCategory, last);
        }
        gui.Box("Messages");
        var messages = Inbox.GetMessages(activeCategory);
        if (messages.Count == 0) gui.Box("No messages");
        foreach (var message in messages.ToArray()) DrawMessage(gui, message);
        gui.Space(20);
        DrawTools(gui);
    }

    static void DrawTitle(IGui gui, InboxMessage message)
    {
        gui.Box(message.id);
        gui.Box($"{message.type}");
        gui.Box(message.title);
        gui.Box($"{message.createDate}");
        gui.Box($"F: {(message.isFavourite ? "Y" : "N")} R: {(message.IsRead ? "Y" : "N")}");
    }

    void DrawMessage(IGui gui, InboxMessage message)
    {
        using var row = gui.Row();
        DrawTitle(gui, message);
        if (gui.Button("Read/Load details")) Inbox.LoadMessageDetails(message.id);
        if (gui.Button("Fav")) Inbox.ToggleMessageFavourite(message.id);
        if (!message.HasDetails) gui.Box("No details");
        else if (!message.detailsValid) gui.Box("Details invalid");
        else if (gui.Button("See details")) Select(message);
    }

    // A report can be long, so it is written once and not in each frame.
    void Select(InboxMessage message)
    {
        selectedMessage = message;
        var isWorthParsing = message.details is BattleReport or InboxMessageDetailsGather;
        parsedDetails = isWorthParsing ? DebugJson.Write(message.details) : "";
        rawDetails = JsonUtils.PrettifyJsonString(message.debugDetails);
    }

    void DrawTools(IGui gui)
    {
        gui.Box("Deleting messages");
        messageToDelete = gui.Field(messageToDelete);
        if (gui.Button("Delete specified", enabled: messageToDelete != "")) Inbox.DeleteMessage([messageToDelete]);
        gui.Space(10);
        if (gui.Button("Load info")) Inbox.LoadInfo();
        if (gui.Button("Debug local clear")) Inbox.DebugClear();
    }

    void DrawDetails(IGui gui, InboxMessage message)
    {
        if (gui.Button("Close")) selectedMessage = null;
        gui.Box("Message details");
        using (gui.Row()) DrawTitle(gui, message);
        if (parsedDetails != "")
        {
            gui.Box("Parsed details");
            gui.Box(parsedDetails);
            gui.Space(20);
        }
        gui.Box("Raw details");
        gui.Box(rawDetails);
    }

    void DrawSending(IGui gui)
    {
        gui.Box("Sending");
        using (gui.Row())
        {
            var typed = gui.Field(receiverName, isUnknown ? Tone.Bad : Tone.Plain);
            isUnknown &= typed == receiverName;
            receiverName = typed;
            if (gui.Button("Get id")) Players.LoadInfoByName(receiverName);
        }
        if (receiverName != "") receiverId = Players.GetInfoByName(receiverName, loadIfMissing: false)?.id ?? "";
        gui.Copyable(receiverId);
        if (gui.Button("Test send", enabled: receiverId != ""))
            Inbox.SendMessage(receiverId, "Test message", $"Test body {GameTime.UtcNow}");
        if (!gui.Button("SPAM THAT GUY", enabled: receiverId != "")) return;
        for (var i = 0; i < ManyMessages; i++)
            Inbox.SendMessage(receiverId, $"Test message: {i}", $"Test body: {i}\n{GameTime.UtcNow}");
    }
}
