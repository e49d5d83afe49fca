namespace Ostrevalde.Game.Town;

partial class ConstructionWindow
{
    ScrollPromptHider shelf;
    Rows<ConstructionBuildingDisplay> buildings;

    protected override Component Build(Layout ui) =>
        ui.Column([ui.Space(), ui.Shelf([shelf = ui.ScrollAcross(buildings = ui.RowOf<ConstructionBuildingDisplay>())])]);
}
