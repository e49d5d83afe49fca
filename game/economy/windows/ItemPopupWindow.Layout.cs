
namespace Ostrevalde.Game.Economy;

partial class ItemPopupWindow
{
    Rows<SimpleItemEntry> items;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "",
    [
        ui.Paper([items = ui.List<SimpleItemEntry>("text_items_none")]).Grow(),
        ui.Footer([ui.Button(Green, "button_okay", ButtonClose)]),
    ]);
}
