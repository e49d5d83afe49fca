namespace Ostrevalde.Game.Social;

partial class ChatWindow
{
    Tabs<ChatType> tabs;
    Rows<ChatLine> lines;
    LocalizedLabel olderLabel;
    ChatInput input;
    Picture downButton;

    ScrollView Scroll => lines.Object.Get<ScrollArea>()!.View;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.LargeLeft, "text_chat",
    [
        tabs = ui.Tabs(Enum.GetValues<ChatType>(),
            type => type == ChatType.Guild ? "text_guild_chat" : "text_kingdom_chat", ActionSwitch, page:
        [
            olderLabel = ui.Small("text_chat_older", align: Align.Centre),
            lines = ui.List<ChatLine>("text_chat_silent"),
        ]),
        ui.Row([input = ui.Make(new ChatInput(text => chat.SendMessage(text))).Grow(),
            downButton = ui.IconButton(Signs.Arrow, ActionScrollDown)]),
    ]);
}
