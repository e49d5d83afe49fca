using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Troops;

/// <summary>Troops, traps and battle reports.</summary>
sealed class TroopsDomain : IDomain
{
    public void Describe()
    {
        Managers.Add(UnitManager.Create);

        WindowTable.Add(Window.Type.UnitTrain, WindowRules.Small, () => new UnitTrainWindow());
        WindowTable.Add(Window.Type.BuildingInfirmary, WindowRules.Beside, () => new BuildingInfirmaryWindow());
        WindowTable.Add(Window.Type.BuildingWall, WindowRules.Beside, () => new BuildingWallWindow());
        WindowTable.Add(Window.Type.BattleReport, WindowRules.Large, () => new BattleReportWindow());
    }
}
