namespace Ostrevalde.Game.KingdomView;

partial class BookmarksWindow
{
    Tabs<BookmarkTab> tabs;
    Tabs<Filter> kinds;
    Rows<BookmarkEntry> bookmarks;
    LocalizedLabel countLabel;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "text_title_bookmarks",
    [
        tabs = ui.Tabs<BookmarkTab>("text_bookmarks_", ActionSwitchTab,
        [
            ui.Row([kinds = ui.Choices<Filter>("text_bookmark_type_", ActionSwitchSubTab), ui.Space(),
                countLabel = ui.Value(Tone.Quiet)]),
            bookmarks = ui.List<BookmarkEntry>("text_bookmarks_none"),
        ]),
    ]);
}

partial class BookmarkEntry
{
    Picture icon, editButton, removeButton;
    LocalizedLabel nameLabel, place;

    protected override Component Build(Layout ui) => ui.Card(
    [
        icon = ui.Icon(size: 28), ui.Column([nameLabel = ui.Strong(), place = ui.Small()], gap: 0).Grow(),
        editButton = ui.IconButton("rename", ActionEdit), removeButton = ui.IconButton("trash", ActionRemove),
        ui.Button(Blue, "button_go", ActionView),
    ], 12);
}
