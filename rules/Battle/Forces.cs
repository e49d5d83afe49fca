using Ostrevalde.Rules.Wire;

namespace Ostrevalde.Rules.Battle;

/// <summary>The figures of one unit, with all that its owner's research and leader add.</summary>
public readonly record struct UnitFigures(float Attack, float Defense, float Health, float Might, float Capacity = 0);

/// <param name="Type">As the tables name it: "Infantry", "Anti Infantry" ...</param>
public sealed record Regiment(string Unit, string Type, int Tier, int Count, UnitFigures Figures)
{
    public bool IsTrap => Type.StartsWith("Anti ");
}

/// <summary>What one owner sends into a battle.</summary>
/// <param name="Beds">So many of his wounded find a place; the others die.</param>
/// <param name="Benches">So many of his damaged traps do.</param>
public sealed record OwnedArmy(
    string Owner, IReadOnlyList<Regiment> Regiments, bool AtHome = false, int Beds = int.MaxValue,
        int Benches = int.MaxValue);

/// <param name="Host">All that the report tells beforehand: who it is and where,
/// his heroes, his might at the start, his wall.</param>
public sealed record BattleSide(BattleReport.BattleParticipant Host, IReadOnlyList<OwnedArmy> Armies)
{
    /// <summary>In percent: blows of this side weigh more, those at it and at its wall weigh less.</summary>
    public float AttackBoost { get; init; }
    public float DefenceBoost { get; init; }
    public float WallBoost { get; init; }

    /// <summary>What lies above the vault, and so is there for the taking.</summary>
    public IReadOnlyDictionary<string, long> Unguarded { get; init; } = new Dictionary<string, long>();

    /// <summary>Heroes and boosts multiply every blow.</summary>
    public double Force => 1 + (Host.heroes ?? []).Sum(hero => 0.02 * (1 + GradeIndex(hero))) + AttackBoost / 100;

    /// <summary>Blows at its troops, and at its wall, are divided by these.</summary>
    public double Cover => 1 + DefenceBoost / 100;
    public double Masonry => 1 + WallBoost / 100;

    static int GradeIndex(BattleReport.Hero hero) =>
        Math.Max(0, Array.FindIndex(Heroes.Grades, grade => grade.Equals(hero.grade, StringComparison.OrdinalIgnoreCase)));
}
