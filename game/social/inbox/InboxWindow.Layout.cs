namespace Ostrevalde.Game.Social;

partial class InboxWindow
{
    Tabs<InboxMessageCategory> tabs;
    LongRows<InboxEntry> messages;
    ActionButton deleteAllButton, claimAllButton;

    ScrollView Scroll => messages.Object.Get<ScrollArea>()!.View;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_hud_inbox",
    [
        tabs = ui.Tabs<InboxMessageCategory>("text_inbox_category_", ActionSwitch,
            page: [messages = ui.LongList<InboxEntry>("text_inbox_empty", InboxEntry.Height)]),
        ui.Footer(
        [
            deleteAllButton = ui.Button(Red, "text_delete_read", ActionDeleteAll, "trash"),
            claimAllButton = ui.Button(Green, "text_claim_all", ActionClaimReadAll, "gift").Awaiting(RequestTag.Inbox),
            ui.Button(Blue, "text_button_write", ActionSendNewMessage, "inbox"),
        ], info: ui.Spinner(RequestTag.Inbox)),
    ]);
}
