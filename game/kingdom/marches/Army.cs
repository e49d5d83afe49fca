using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Kingdom;

/// <summary>The troops and heroes of a march.</summary>
public sealed class Army
{
    /// <summary>Whose it is; none while it is put together.</summary>
    public string playerId = "";
    public List<UnitStack> units = [], unitsWounded = [];

    /// <summary>Those of the player's own list, not their kinds.</summary>
    public List<string> heroes = [];

    public int GetQuantity(string id) => units.Find(unit => unit.id == id)?.quantity ?? 0;

    /// <summary>Without the wounded.</summary>
    public int GetTotalQuantity() => units.Sum(unit => unit.quantity);

    public void ChangeUnits(string id, int delta) => SetUnits(id, GetQuantity(id) + delta);

    /// <summary>None left: the troop is not in the army.</summary>
    public void SetUnits(string id, int quantity)
    {
        var place = units.FindIndex(unit => unit.id == id);
        if (quantity <= 0) units.RemoveAll(unit => unit.id == id);
        else if (place < 0) units.Add(new(id, quantity));
        else units[place] = new(id, quantity);
    }
}
