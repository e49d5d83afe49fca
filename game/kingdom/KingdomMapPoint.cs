namespace Ostrevalde.Game.Kingdom;

/// <summary>A tile of a kingdom.</summary>
public sealed record KingdomMapPoint(int kingdomId, IntVector2 coords);
