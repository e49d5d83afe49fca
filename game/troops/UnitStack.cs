namespace Ostrevalde.Game.Troops;

/// <summary>So many troops or traps of one kind.</summary>
public sealed record UnitStack(string id, int quantity)
{
    public override string ToString() => $"{id} x{quantity}";
}

/// <summary>The army as the server sends it.</summary>
public sealed class UnitStatusResponse
{
    public sealed record SpecificUnitStack(string? troop_id, string? trap_id, int amount)
    {
        public UnitStack ToStack() => new(string.IsNullOrEmpty(troop_id) ? trap_id ?? "" : troop_id, amount);
    }

    public sealed record TroopState(SpecificUnitStack[]? overall, SpecificUnitStack[]? guard, SpecificUnitStack[]? wounded);

    public sealed record TrapState(SpecificUnitStack[]? overall, SpecificUnitStack[]? guard, SpecificUnitStack[]? damaged);

    public TroopState? troops;
    public TrapState? traps;
}
