namespace Ostrevalde.Game.Social;

partial class InboxDetailsStackableWindow
{
    Rows<InboxScoutEntry> scouts;
    Rows<InboxGatherEntry> gathered;
    Rows<InboxSupplyEntry> supplies;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "",
    [
        bar = Bar(ui),
        ui.Paper([page = ui.Scroll(
        [
            scouts = ui.Rows<InboxScoutEntry>(),
            gathered = ui.Rows<InboxGatherEntry>(),
            supplies = ui.Rows<InboxSupplyEntry>(),
        ])]).Grow(),
    ]);
}
