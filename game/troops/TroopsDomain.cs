namespace Ostrevalde.Game.Troops;

/// <summary>Troops, traps and battle reports.</summary>
sealed class TroopsDomain : IDomain
{
    public void Describe()
    {
        WindowTable.Plan(WindowRules.Beside, Window.Type.BuildingWall, Window.Type.BuildingInfirmary);
        WindowTable.Plan(WindowRules.Large, Window.Type.BattleReport);
    }
}
