
namespace Ostrevalde.Game.Main;

/// <summary>The last lines of kingdom and guild. A press opens the chat; the arrow folds it away.</summary>
public sealed class MiniatureChat : View
{
    const int MaxMessages = 10, FoldedWidth = 40;

    Component lines;
    Picture arrow;
    Rows<MiniChatEntry> entries;
    bool isMinimized;

    protected override Component Build(Layout ui) =>
        ui.ChatStrip(lines = ui.Newest([entries = ui.Rows<MiniChatEntry>(gap: 4)]),
            arrow = ui.Icon(Signs.Arrow, 20), ActionOpenChat, ActionToggleMinimized);

    public void Show(IReadOnlyList<(string Id, string Name, string Text, Tone Tone)> messages) =>
        entries.Show(messages.TakeLast(MaxMessages), message => message.Id, (row, message) => row.Show(message.Name, message.Text, message.Tone));

    protected override void OnAdded() => Show([("", "", LocalizationManager.GetText("text_chat_silent"), Tone.Quiet)]);

    protected override void OnFirstEnabled()
    {
        isMinimized = AppOptions.IsChatFolded;
        RefreshSize();
    }

    void ActionToggleMinimized()
    {
        AppOptions.IsChatFolded = isMinimized = !isMinimized;
        RefreshSize();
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

    public void Show(string name, string text, Tone tone) =>
        line.RefreshExplicit(name == "" ? Markup.Literal(text) : $"<color=#{(uint)tone.On(Ground.Night) & 0xFFFFFF:x6}>{Markup.Literal(name)}</color> {Markup.Literal(text)}");
}
