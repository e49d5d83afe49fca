namespace Ostrevalde.Game.Social;

partial class InboxDetailsStackableWindow
{
    Rows<InboxScoutEntry> scouts;
    Rows<InboxGatherEntry> gathered;
    Rows<InboxSupplyEntry> supplies;

    protected override Frame Build(Layout ui) => Build(ui, "",
    [
        ui.Paper([page = ui.Scroll(
        [
            scouts = ui.Rows<InboxScoutEntry>(),
            gathered = ui.Rows<InboxGatherEntry>(),
            supplies = ui.Rows<InboxSupplyEntry>(),
        ])]).Grow(),
    ]);
}
