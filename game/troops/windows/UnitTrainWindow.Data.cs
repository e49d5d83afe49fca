namespace Ostrevalde.Game.Troops;

public partial class UnitTrainWindow
{
    public sealed record Data(string unitId, UnitType unitType) : Window.IData;
}
