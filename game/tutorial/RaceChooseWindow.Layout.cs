
namespace Ostrevalde.Game.Tutorial;

partial class RaceChooseWindow
{
    Rows<RaceChooseEntry> races;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Full, "tutorial_start_select_title",
    [
        ui.Heading("tutorial_start_select", align: Align.Centre),
        races = ui.GridRows<RaceChooseEntry>().Grow(),
    ]);
}
