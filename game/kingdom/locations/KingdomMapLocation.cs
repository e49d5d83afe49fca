namespace Ostrevalde.Game.Kingdom;

public enum KingdomMapLocationType { Resource, Monster, Castle, Camp, Invalid }

/// <summary>A known field of a kingdom's map, and what stands there.</summary>
public sealed class KingdomMapLocation
{
    /// <summary>Its place as a text, such as 12x34.</summary>
    public string instanceId = "";
    public KingdomMapLocationType type;

    /// <summary>Town, camp, or the row of the content that tells of it.</summary>
    public string id = "";
    public int level, remainingAmount;
    public IntVector2 coord = new();

    /// <summary>Of the one who holds the field; none on free fields.</summary>
    public string? playerId, playerName, playerGuildTag, playerRace;
    public bool isShielded, isOnFire, isSmoking;
    public KingdomMapAffiliation affiliation;

    public KingdomMapLocation Clone()
    {
        var copy = (KingdomMapLocation)MemberwiseClone();
        copy.coord = coord.Clone();
        return copy;
    }

    public override string ToString() => $"{id}\n{level}\n{instanceId}";
}
