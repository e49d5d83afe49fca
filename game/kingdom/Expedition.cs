namespace Ostrevalde.Game.Kingdom;

/// <summary>A march on the map.</summary>
public sealed class Expedition
{
    public string instanceId = "";
    public ExpeditionTask task;
    public ExpeditionStatus status;
    public IntVector2 target = new(0, 0);
}

/// <summary>One of the player's own marches.</summary>
public sealed record ExpeditionOwn(Expedition baseExpedition)
{
    public Army army = new();
}

/// <summary>The troops of a march.</summary>
public sealed class Army
{
    public List<UnitStack> units = [];

    public int GetTotalQuantity() => units.Sum(unit => unit.quantity);
}
