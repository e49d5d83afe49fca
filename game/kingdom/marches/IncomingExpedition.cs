using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Kingdom;

/// <summary>Somebody else's march to a field of the player's, with all that the
/// watchtower tells of it. What it doesn't know is none.</summary>
public sealed class IncomingExpedition
{
    /// <summary>An attack, a march to a field that an own one is after as well, or
    /// an ally's help. The worst comes first.</summary>
    public enum Type { Hostile, Collision, Allied }

    public sealed record Hero(string? id, int rank, string? grade);

    public Expedition? baseExpedition;
    public Type type;
    public bool hasExtraInfo, canShowPosition, canShowRemainingTime;
    public string? playerName, playerAvatar, playerRace, guildName;

    /// <summary>Whether the numbers of troops are exact.</summary>
    public bool unitsAccurate;
    public int? unitTotalQuantity, totalHeroQuantity;
    public Dictionary<UnitSubType, int>? unitsPerSubType;
    public UnitStack[]? units;
    public bool? isLeaderInArmy;
    public Hero[]? heroes;

    public string? targetId;
    public int targetLvl;
}
