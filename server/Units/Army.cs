using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Units;

/// <summary>A player's troops and traps.</summary>
sealed class Army
{
    public Force Troops = new(), Traps = new();
    public int OrdersEver;

    public long Upkeep => Sum(kind => kind.Upkeep);

    public long Might => Sum(kind => kind.Might);

    public UnitOrder Order(Dictionary<string, int> units) => new() { Id = $"o{++OrdersEver}", Units = units };

    long Sum(Func<UnitKind, int> figure) => Troops.Able.Concat(Traps.Able).Sum(units => (long)units.Value * figure(UnitTables.Find(units.Key)!));
}
