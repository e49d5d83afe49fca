using Ostrevalde.Game.Guild;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Social;

namespace Ostrevalde.Game.Main;

/// <summary>The last lines of kingdom and guild. A press opens the chat; the arrow folds it away.</summary>
public sealed class MiniatureChat : View
{
    const int MaxMessages = 10, FoldedWidth = 40;

    Component lines;
    Picture arrow;
    Rows<MiniChatEntry> entries;
    Badge missed;
    bool isMinimized;
    int missedMessageCount;

    protected override Component Build(Layout ui)
    {
        var strip = ui.ChatStrip(lines = ui.Newest([entries = ui.Rows<MiniChatEntry>(gap: 4)]),
            arrow = ui.Icon(Signs.Arrow, 20), ActionOpenChat, ActionToggleMinimized);
        missed = ui.Badge(strip);
        return strip;
    }

    public void Show(IEnumerable<ChatMessage> messages) =>
        entries.Show(messages, message => $"{message.senderType} {message.msgId}", (row, message) => row.Show(message));

    protected override void OnEnabled()
    {
        foreach (var chat in new[] { GuildManager.Instance.Chat, KingdomMapManager.Instance.Chat })
        {
            Follow(chat.MessagesChangedEvent, Refresh);
            Follow(chat.MessageAddedEvent, _ => MessageAdded());
        }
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
        // Who reads the guild's chat wants to see nothing else here.
        var kingdom = ChatWindow.LastVisibleChat == ChatWindow.ChatType.Guild && GuildManager.Instance.IsInGuild
            ? [] : KingdomMapManager.Instance.Chat.messages;
        Show(GuildManager.Instance.Chat.messages.Concat(kingdom).OrderBy(message => message.date).TakeLast(MaxMessages));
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

    void RefreshSize()
    {
        lines.IsActive = !isMinimized;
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
        line.RefreshExplicit(
            $"<color=#{(uint)tone.On(Ground.Night) & 0xFFFFFF:x6}>{Markup.Literal(message.sender.name)}</color> {Markup.Literal(message.body)}");
    }
}
