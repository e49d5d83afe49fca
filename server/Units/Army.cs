using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Units;

/// <summary>A player's troops and traps.</summary>
sealed class Army
{
    public Force Troops = new(), Traps = new();
    public int OrdersEver;

    public Force Of(bool traps) => traps ? Traps : Troops;

    public long Upkeep => Sum(kind => kind.Upkeep);

    public long Might => Sum(kind => kind.Might);

    long Sum(Func<UnitKind, int> figure) =>
        Troops.Able.Concat(Traps.Able).Sum(units => (long)units.Value * figure(UnitTables.Find(units.Key)!));
}
