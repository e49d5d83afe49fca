namespace Ostrevalde.Game.Troops;

sealed class TroopWindows : IWindowFile
{
    public void Add()
    {
        WindowTable.Add(Window.Type.UnitTrain, () => new UnitTrainWindow());
        WindowTable.Add(Window.Type.BuildingInfirmary, () => new BuildingInfirmaryWindow());
        WindowTable.Add(Window.Type.BuildingWall, () => new BuildingWallWindow());
        WindowTable.Add(Window.Type.BattleReport, () => new BattleReportWindow());

        WindowTable.AddRow("unit_tier_group", () => new UnitTierGroupDisplay());
        WindowTable.AddRow("unit_card", () => new UnitCard());
        WindowTable.AddRow("unit_count", () => new UnitCount());
        WindowTable.AddRow("cost_display", () => new CostDisplay());

        WindowTable.AddRow("battle_round", () => new BattleRoundPicture());
        WindowTable.AddRow("battle_report_unit", () => new BattleReportSummaryUnitEntry());
        WindowTable.AddRow("battle_report_army", () => new BattleReportArmyEntry());
        WindowTable.AddRow("battle_report_army_unit", () => new BattleReportArmyUnitEntry());
        WindowTable.AddRow("battle_report_hero", () => new BattleReportHeroEntry());
    }
}
