namespace Ostrevalde.Rules.Wire;

/// <summary>A tile of a kingdom.</summary>
public sealed record KingdomMapPoint(int kingdomId, IntVector2 coords)
{
    public override int GetHashCode() => unchecked(kingdomId * 397) ^ coords.GetHashCode();
    public override string ToString() => $"K:{kingdomId} X:{coords.x} Y:{coords.y}";
}
