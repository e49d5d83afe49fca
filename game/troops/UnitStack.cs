namespace Ostrevalde.Game.Troops;

/// <summary>So many troops or traps of one kind.</summary>
public sealed record UnitStack(string id, int quantity)
{
    public override string ToString() => $"{id} x{quantity}";
}
