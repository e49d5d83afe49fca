using Ostrevalde.Server.Content;
using Ostrevalde.Server.Heroes;
using static Ostrevalde.Rules.Wire.UnitStatusResponse;

namespace Ostrevalde.Server.Units;

/// <summary>The army as the client hears of it.</summary>
static class UnitWire
{
    public static UnitStatusResponse ToWire(this Army army, HeroHall heroes) => new(
        new()
        {
            overall = Write(army.Troops.Able),
            guard = Write(army.Troops.Home),
            wounded = Write(army.Troops.Wounded),
            training = Write(army.Troops, heals: false, ToTraining),
            healing = Write(army.Troops, heals: true, ToHealing),
        },
        new()
        {
            overall = Write(army.Traps.Able),
            guard = Write(army.Traps.Home),
            damaged = Write(army.Traps.Wounded),
            constructing = Write(army.Traps, heals: false, ToTraining),
            repairing = Write(army.Traps, heals: true, ToHealing),
        },
        heroes.Leader)
    {
        stationedHeroes = heroes.Stationed,
    };

    public static UnitOperationResponse ToTraining(this UnitOrder order) => Write(order.Units) switch
    {
        [{ trap_id: null } troops] => new(order.Id, order.Finish, troops, seconds: order.Seconds),
        var traps => new(order.Id, order.Finish, traps: traps[0], seconds: order.Seconds),
    };

    public static UnitHealOperationResponse ToHealing(this UnitOrder order) => Write(order.Units) switch
    {
        [{ trap_id: null }, ..] and var troops => new(order.Id, order.Finish, troops, seconds: order.Seconds),
        var traps => new(order.Id, order.Finish, traps: traps, seconds: order.Seconds),
    };

    static T[] Write<T>(Force force, bool heals, Func<UnitOrder, T> write) =>
        [.. force.Orders.Where(order => order.Heals == heals).Select(write)];

    static SpecificUnitStack[] Write(IEnumerable<KeyValuePair<string, int>> units) =>
        [.. units.GroupBy(stack => stack.Key, stack => stack.Value)
            .Select(same => SpecificUnitStack.Of(same.Key, same.Sum(), UnitTables.Find(same.Key)!.IsTrap))];
}
