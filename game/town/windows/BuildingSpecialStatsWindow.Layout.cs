namespace Ostrevalde.Game.Town;

partial class BuildingSpecialStatsWindow
{
    Rows<StatSection> sections;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_town_figures",
    [
        ui.Paper([ui.Scroll([sections = ui.Rows<StatSection>(Grid.Gap)])]).Grow(),
    ]);
}
