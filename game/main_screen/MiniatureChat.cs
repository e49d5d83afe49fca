using Ostrevalde.Game.Guild;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Social;

namespace Ostrevalde.Game.Main;

/// <summary>The last lines of kingdom and guild, or of the guild alone. A press opens the chat; the arrow folds it away.</summary>
public sealed class MiniatureChat : View
{
    const int MaxMessages = 10, FoldedWidth = 40, SignSize = 20;

    Component lines;
    Picture arrow, kingdomSign, guildSign;
    Rows<MiniChatEntry> entries;
    Badge missed;
    bool isMinimized;
    int missedMessageCount;

    static ChatHandler Guild => GuildManager.Instance.Chat;
    static ChatHandler Kingdom => KingdomMapManager.Instance.Chat;

    /// <summary>Who reads the guild's chat wants to see nothing else here.</summary>
    static bool ShowsKingdom =>
        ChatWindow.LastVisibleChat == ChatWindow.ChatType.Kingdom || !GuildManager.Instance.IsInGuild;

    protected override Component Build(Layout ui)
    {
        var strip = ui.ChatStrip(lines = ui.Newest(entries = ui.Rows<MiniChatEntry>(gap: 4)),
        [
            kingdomSign = ui.IconButton("map", ActionSwitchToKingdom, size: SignSize),
            ui.Space(), arrow = ui.IconButton(Signs.Arrow, ActionToggleMinimized, "ToggleChat", SignSize).Toggling(), ui.Space(),
            guildSign = ui.IconButton("guild", ActionSwitchToGuild, size: SignSize),
        ], ActionOpenChat);
        missed = ui.Badge(strip);
        return strip;
    }

    public void Show(IEnumerable<ChatMessage> messages) =>
        entries.Show(messages, message => $"{message.senderType} {message.msgId}", (row, message) => row.Show(message));

    protected override void OnEnabled()
    {
        Follow([Guild.MessagesChangedEvent, Kingdom.MessagesChangedEvent], Refresh);
        Follow(Guild.MessageAddedEvent, MessageAdded);
        Follow(Kingdom.MessageAddedEvent, _ =>
        {
            if (ShowsKingdom) MessageAdded();
        });
        Refresh();
    }

    protected override void OnFirstEnabled()
    {
        isMinimized = AppOptions.IsChatFolded;
        RefreshSize();
    }

    void MessageAdded()
    {
        if (isMinimized) missedMessageCount++;
        Refresh();
    }

    void Refresh()
    {
        var kingdom = ShowsKingdom ? Kingdom.messages : [];
        Show(Guild.messages.Concat(kingdom).OrderBy(message => message.date).TakeLast(MaxMessages));
        kingdomSign.Tone = ShowsKingdom ? Tone.Bright : Tone.Quiet;
        guildSign.Tone = ShowsKingdom ? Tone.Quiet : Tone.Bright;
        missed.Show(isMinimized ? missedMessageCount : 0);
    }

    void ActionToggleMinimized()
    {
        AppOptions.IsChatFolded = isMinimized = !isMinimized;
        missedMessageCount = 0;
        RefreshSize();
        Refresh();
    }

    void ActionOpenChat()
    {
        if (isMinimized) ActionToggleMinimized();
        else WindowController.Instance.Open(null, Window.Type.Chat);
    }

    void ActionSwitchToKingdom() => SwitchTo(ChatWindow.ChatType.Kingdom);

    void ActionSwitchToGuild()
    {
        if (GuildManager.Instance.IsInGuild) SwitchTo(ChatWindow.ChatType.Guild);
        else WindowController.Instance.Open(null, Window.Type.GuildJoin);
    }

    void SwitchTo(ChatWindow.ChatType chat)
    {
        ChatWindow.LastVisibleChat = chat;
        Refresh();
    }

    void RefreshSize()
    {
        lines.IsActive = kingdomSign.IsActive = guildSign.IsActive = !isMinimized;
        Rect.OwnWidth = isMinimized ? FoldedWidth : null;
        arrow.Angle = isMinimized ? 0 : 180;
    }
}

public sealed class MiniChatEntry : View
{
    LocalizedLabel line;

    protected override Component Build(Layout ui) => line = ui.Small(tone: Tone.Plain);

    // Green for the guild, plain for the kingdom, gold for news.
    public void Show(ChatMessage message)
    {
        var tone = message.IsNews ? Tone.Bright : message.senderType == ChatMessage.SenderType.Guild ? Tone.Good
            : Tone.Quiet;
        var name = tone.Mark(Markup.Literal(message.sender.name), Ground.Night);
        line.RefreshExplicit($"{name} {Markup.Literal(message.body)}");
    }
}
