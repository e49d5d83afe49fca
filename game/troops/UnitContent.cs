namespace Ostrevalde.Game.Troops;

/// <summary>A kind of troop or trap, with the figures of one of them.</summary>
public sealed class UnitContent
{
    /// <summary>A bar of the unit window, from 0 to 1.</summary>
    public sealed record SimplifiedStat(UnitStat stat, float val);

    public string Id = "";
    public UnitType Type;
    public UnitSubType SubType;
    public int Tier;
    public float attack, defense, health, capacity, might, upkeep;

    /// <summary>Seconds for one tile of the map: the larger, the slower.</summary>
    public float speed;
    public ItemPile[] BuildCosts = [], HealCosts = [];
    public float BuildTime, HealTime;
    public SimplifiedStat[] simplifiedStats = [];

    public float GetStat(UnitStat statType) => Stat(statType);
    public void SetStat(UnitStat statType, float value) => Stat(statType) = value;
    public float GetSimplifiedStatValue(UnitStat stat) => Array.Find(simplifiedStats, simplified => simplified.stat == stat)?.val ?? 0;

    public UnitContent Clone()
    {
        var copy = (UnitContent)MemberwiseClone();
        (copy.BuildCosts, copy.HealCosts) = ([.. BuildCosts], [.. HealCosts]);
        return copy;
    }

    ref float Stat(UnitStat statType)
    {
        switch (statType)
        {
            case UnitStat.Attack: return ref attack;
            case UnitStat.Defense: return ref defense;
            case UnitStat.Health: return ref health;
            case UnitStat.Might: return ref might;
            case UnitStat.Capacity: return ref capacity;
            case UnitStat.Speed: return ref speed;
            case UnitStat.Upkeep: return ref upkeep;
            default: throw new ArgumentOutOfRangeException(nameof(statType), statType, null);
        }
    }
}
