namespace Ostrevalde.Game.Troops;

/// <summary>The player's troops and traps, and those in training or healing.</summary>
public sealed class UnitManager : MonoSingleton<UnitManager>
{
    public static event Action? UnitsChangedEvent;

    public long GetTotalMight() => 0;
    public bool IsOperationActive(UnitOperationType operation, UnitType type) => false;
    public UnitType? GetUnitType(string id) => null;
    public int GetCancelCostReturnPercent() => 0;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
