using Ostrevalde.Rules.Battle;

namespace Ostrevalde.Rules;

/// <summary>A kind of troop or trap as research sees it.</summary>
/// <param name="Branch">"inf", "rng", "cav" or "sge". A trap belongs to the troops it is made against.</param>
public readonly record struct UnitClass(string Branch, int Tier, bool IsTrap)
{
    /// <summary>Nobody trains it without this effect. The lowest troops need none.</summary>
    public string? UnlockEffect => (IsTrap, Tier) switch
    {
        (true, _) => $"a{Branch}_t{Tier}_unlock",
        (_, > 1) => $"{Branch}_t{Tier}_unlock",
        _ => null,
    };

    /// <param name="troops">As the tables name them.</param>
    public static string BranchOf(string troops) => troops switch
    {
        "Infantry" => "inf",
        "Ranged" => "rng",
        "Cavalry" => "cav",
        "Siege" => "sge",
        _ => throw new ArgumentException($"There are no troops called \"{troops}\""),
    };

    public bool IsUnlocked(Func<string, bool> hasEffect) => UnlockEffect is null || hasEffect(UnlockEffect);
}

/// <summary>What research, buildings and the leading hero make of the figures
/// that the tables give for one troop or trap.</summary>
public static class Units
{
    public const int MostTroops = 1_000_000_000;

    /// <summary>How strong one of them really is.</summary>
    public static UnitFigures Raise(UnitFigures inTable, UnitClass unit, Bonuses bonuses)
    {
        float Strength(float figure, string stat) => Numbers.Raise(figure,
            unit.IsTrap ? bonuses.Research("trap_" + stat) : bonuses.Research("army_" + stat)
                + bonuses.Research($"{unit.Branch}_{stat}"));
        return inTable with
        {
            Attack = Strength(inTable.Attack, "atk"),
            Defense = Strength(inTable.Defense, "def"),
            Health = Strength(inTable.Health, "hp"),
            Capacity = unit.IsTrap ? inTable.Capacity : Numbers.Raise(inTable.Capacity, bonuses.Research(Tech.TroopCapacity)),
        };
    }

    /// <summary>What one of them costs of one resource, to train or to heal.</summary>
    public static float Price(float inTable, UnitClass unit, Bonuses bonuses) =>
        unit.IsTrap ? inTable : (1 - bonuses.Research($"{unit.Branch}_t{unit.Tier}_funding") / 100) * inTable;

    /// <summary>Multiplies the time that one of them takes.</summary>
    public static float TrainingTime(bool traps, Bonuses bonuses) => 100 / (100 + (traps
        ? bonuses.Research(Tech.TrapTrainSpeed) + bonuses.Leader(HeroSkill.TrapTrainSpeed)
        : bonuses.Research(Tech.TroopTrainSpeed) + bonuses.Buildings(BuildingStat.TroopTrainSpeed)
            + bonuses.Leader(HeroSkill.TroopTrainSpeed)));

    public static float HealingTime(bool traps, Bonuses bonuses) =>
        traps ? 1 : 100 / (100 + bonuses.Research(Tech.TroopHealing));

    /// <summary>So many of a figure together: costs, loads, might.</summary>
    public static long Total(float each, int count) => Numbers.TruncateLong(each * count);

    public static int Seconds(IEnumerable<(float Each, int Count)> units) =>
        Numbers.Truncate(MathF.Ceiling(units.Sum(unit => unit.Each * unit.Count)));

    /// <summary>How many more a player may have. Damaged traps wait outside of the limit.</summary>
    /// <param name="busy">Those in training and those that heal.</param>
    public static int Trainable(int most, int owned, int wounded, int busy, bool traps) =>
        Clamp((long)most - owned - busy - (traps ? 0 : wounded));

    public static int Healable(int most, int owned, int wounded, int busy) =>
        Math.Min(wounded, Clamp((long)most - owned - busy));

    /// <summary>Seconds that an army takes for one tile: as many as its slowest.</summary>
    public static int Pace(IEnumerable<float> units) => Numbers.HalfUp(units.DefaultIfEmpty(-1).Max());

    static int Clamp(long count) => (int)Math.Clamp(count, 0, int.MaxValue);
}
