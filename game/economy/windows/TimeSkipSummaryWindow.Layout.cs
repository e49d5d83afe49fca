
namespace Ostrevalde.Game.Economy;

partial class TimeSkipSummaryWindow
{
    Rows<SimpleItemEntry> items;
    LocalizedLabel totalSkipLabel;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "text_timeskip_summary",
    [
        ui.Paper([items = ui.List<SimpleItemEntry>("text_items_none"), totalSkipLabel = ui.Strong(align: Align.Centre)])
            .Grow(),
        ui.Footer([ui.Button(Red, "button_cancel", ButtonClose, name: "Cancel"),
            ui.Button(Green, "button_confirm", ActionConfirm)]),
    ]);
}
