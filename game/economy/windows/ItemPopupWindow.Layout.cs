
namespace Ostrevalde.Game.Economy;

partial class ItemPopupWindow
{
    Rows<ReceivedItem> items;
    LocalizedLabel nothing;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "",
    [
        ui.Paper([ui.Scroll(
        [
            items = ui.GridRows<ReceivedItem>(),
            nothing = ui.Body("text_items_none", Tone.Quiet, Align.Centre),
        ])]).Grow(),
        ui.Footer([ui.Button(Green, "button_okay", ButtonClose)]),
    ]);
}
