using Ostrevalde.Game.Main;

namespace Ostrevalde.Game.Economy;

partial class InventoryWindow
{
    ResourceBar resourceBar;
    Tabs<Category> categories;
    Tabs<Kind> kinds;
    ScrollArea list;
    Rows<ItemEntry> items;
    LocalizedLabel noItemsLabel;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_hud_backpack",
    [
        ui.Row([ui.Space(), resourceBar = ui.Make(new ResourceBar()), ui.Space()]),
        categories = ui.Tabs<Category>("text_bag_", SwitchCategory,
        [
            kinds = ui.Choices<Kind>("text_", SwitchKind),
            list = ui.Scroll([items = ui.Rows<ItemEntry>(), noItemsLabel = ui.Body(tone: Tone.Quiet, align: Align.Centre)]),
        ]),
    ]);
}
