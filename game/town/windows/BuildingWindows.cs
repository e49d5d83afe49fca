namespace Ostrevalde.Game.Town;

sealed class BuildingWindows : IWindowFile
{
    public void Add()
    {
        WindowTable.Add(Window.Type.BuildingGeneric, () => new BuildingGenericWindow());
        WindowTable.Add(Window.Type.Construction, () => new ConstructionWindow());
        WindowTable.Add(Window.Type.BuildingLevelStat, () => new BuildingLevelStatsWindow());
        WindowTable.Add(Window.Type.BuildingSpecialStat, () => new BuildingSpecialStatsWindow());

        WindowTable.AddRow("construction_building_display", () => new ConstructionBuildingDisplay());
        WindowTable.AddRow("construction_cost", () => new ConstructionCost());
        WindowTable.AddRow("table_row", () => new TableRow());
        WindowTable.AddRow("table_cell", () => new TableCell());
        WindowTable.AddRow("level_bonus", () => new LevelBonus());
        WindowTable.AddRow("stat_section", () => new StatSection());
    }
}
