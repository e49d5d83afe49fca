namespace Ostrevalde.Game.Town;

partial class BuildingLevelStatsWindow
{
    Component statsCategory, bonusCategory;
    Rows<TableTitle> titles;
    Rows<TableRow> levels;
    Rows<LevelBonus> bonuses;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "",
    [
        ui.Paper([ui.Scroll(
        [
            statsCategory = ui.Column(
            [
                ui.TableLine([(titles = ui.RowOf<TableTitle>()).Grow()]),
                levels = ui.Rows<TableRow>(gap: 0),
            ], gap: 0),
            bonusCategory = ui.Column([ui.Heading("text_building_bonus"), bonuses = ui.Rows<LevelBonus>()]),
        ])]).Grow(),
    ]);
}
