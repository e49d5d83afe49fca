using Ostrevalde.Rules;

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

    public UnitClass Class => new(SubType switch
    {
        UnitSubType.Infantry => "inf",
        UnitSubType.Archer => "rng",
        UnitSubType.Cavalry => "cav",
        _ => "sge",
    }, Tier, Type == UnitType.Trap);

    /// <summary>The technology that unlocks it.</summary>
    public string ResearchId => $"rsrch_{(Type == UnitType.Trap ? "a" : "")}{Class.Branch}_tier_{Tier}";

    public float GetStat(UnitStat statType) => Stat(statType);
    public void SetStat(UnitStat statType, float value) => Stat(statType) = value;
    public float GetSimplifiedStatValue(UnitStat stat) =>
        Array.Find(simplifiedStats, simplified => simplified.stat == stat)?.val ?? 0;

    /// <summary>The same unit in the hands of a player with these bonuses.</summary>
    public UnitContent With(Bonuses bonuses)
    {
        var unit = (UnitContent)MemberwiseClone();
        (unit.attack, unit.defense, unit.health, unit.might, unit.capacity) =
            Units.Raise(new(attack, defense, health, might, capacity), Class, bonuses);
        unit.BuildCosts = [.. BuildCosts.Select(cost => cost with { amount = Units.Price(cost.amount, Class, bonuses) })];
        unit.HealCosts = [.. HealCosts.Select(cost => cost with { amount = Units.Price(cost.amount, Class, bonuses) })];
        unit.BuildTime *= Units.TrainingTime(Class.IsTrap, bonuses);
        unit.HealTime *= Units.HealingTime(Class.IsTrap, bonuses);
        return unit;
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
