using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Content;

namespace Ostrevalde.Game.Troops;

/// <summary>Counts and sorts units. A list holds one stack for each kind.</summary>
public static class UnitHelper
{
    public static int GetUnitQuantity(IEnumerable<UnitStack>? unitCollection, string id) =>
        unitCollection?.FirstOrDefault(stack => stack.id == id)?.quantity ?? 0;
    public static int GetTotalQuantity(IEnumerable<UnitStack> units) => units.Sum(stack => stack.quantity);

    /// <param name="pruneEmpty">Stacks of nothing, or less, leave the list.</param>
    public static void ChangeUnitQuantityBy(List<UnitStack> units, string id, int quantity, bool pruneEmpty)
    {
        var index = units.FindIndex(stack => stack.id == id);
        var left = (index < 0 ? 0 : units[index].quantity) + quantity;
        if (pruneEmpty && left <= 0) units.RemoveAll(stack => stack.id == id);
        else if (index < 0) units.Add(new(id, left));
        else units[index] = new(id, left);
    }

    public static void AddUnits(List<UnitStack> units, IEnumerable<UnitStack> unitsToAdd)
    {
        foreach (var stack in unitsToAdd) ChangeUnitQuantityBy(units, stack.id, stack.quantity, pruneEmpty: true);
    }

    public static void RemoveUnits(List<UnitStack> units, IEnumerable<UnitStack> unitsToRemove)
    {
        foreach (var stack in unitsToRemove) ChangeUnitQuantityBy(units, stack.id, -stack.quantity, pruneEmpty: true);
    }

    /// <summary>All armies as one, without their heroes.</summary>
    public static Army GetMergedArmy(IEnumerable<Army> armies)
    {
        var merged = new Army();
        foreach (var army in armies)
        {
            AddUnits(merged.units, army.units);
            AddUnits(merged.unitsWounded, army.unitsWounded);
        }
        return merged;
    }

    /// <summary>The troop that a text of the tables or reports names; a trap
    /// counts as the troop it is made against.</summary>
    public static UnitSubType ParseSubType(string? subType) => subType switch
    {
        "Ranged" or "Anti Ranged" => UnitSubType.Archer,
        "Cavalry" or "Anti Cavalry" => UnitSubType.Cavalry,
        "Siege" => UnitSubType.Siege,
        _ => UnitSubType.Infantry,
    };

    /// <summary>Where a kind stands in every list: troops before traps, the best
    /// first. -1 for one that the tables don't know.</summary>
    public static int GetUnitSortOrder(string id) => Array.FindIndex(
        [.. ContentHandler.Instance.unitContent.GetAllUnitsContent().Values
            .OrderBy(unit => unit.Type).ThenByDescending(unit => unit.Tier).ThenBy(unit => unit.SubType)],
            unit => unit.Id == id);
}
