using Ostrevalde.Rules.Battle;
using Ostrevalde.Rules.Tables;
using static System.Math;
using static Ostrevalde.Server.Content.Curves;

namespace Ostrevalde.Server.Content;

/// <summary>A kind of troop or trap, with the figures of one of them.</summary>
public sealed record UnitKind(string Id, string Name, string Type, UnitClass Class)
{
    public int Tier => Class.Tier;
    public bool IsTrap => Class.IsTrap;

    /// <summary>How strong one is in the hands of a player with these bonuses.</summary>
    public UnitFigures With(Bonuses bonuses) =>
        Rules.Units.Raise(new(Attack, Defense, Health, Might, Capacity), Class, bonuses);

    public required IReadOnlyDictionary<string, int> Cost { get; init; }
    public required IReadOnlyDictionary<string, int> HealingCost { get; init; }
    public required int Seconds { get; init; }
    public float HealingSeconds => Seconds / 2f;

    public required int Attack { get; init; }
    public required int Defense { get; init; }
    public required int Health { get; init; }
    public required int Might { get; init; }
    public int Capacity { get; init; }
    public int Upkeep { get; init; }

    /// <summary>Seconds for one tile of the kingdom map.</summary>
    public float Speed { get; init; }
}

public static class UnitTables
{
    /// <param name="Type">There is one line of each. "Anti" makes traps against those troops.</param>
    /// <param name="Names">One for each tier, which a technology unlocks, such as "inf_tier_2".</param>
    /// <param name="Cost">Food, wood, stone and ore for one of the first tier.</param>
    record Line(string Type, string[] Names, int[] Cost, int Seconds, int Attack, int Defense, int Health, float Speed = 0)
    {
        public string Branch => UnitClass.BranchOf(Type.Replace("Anti ", ""));
        public bool IsTrap => Speed == 0;
        public string Id => (IsTrap ? "t_a" : "u_") + Branch;
    }

    static readonly Line[] lines =
    [
        new("Infantry", ["Levy Spear", "Shield Warden", "Hall Guard", "Oathsworn"], [40, 20, 20, 40], 3, 10, 12, 40, 3.0f),
        new("Ranged", ["Bow Hunter", "Longbow", "Heavy Crossbow", "Star Archer"], [20, 50, 20, 30], 3, 12, 8, 32, 2.8f),
        new("Cavalry", ["Road Rider", "Lancer", "Valley Knight", "Storm Rider"], [60, 30, 30, 60], 4, 14, 10, 44, 1.8f),
        new("Siege", ["Ram", "Catapult", "Trebuchet", "Thunder Wagon"], [50, 50, 50, 50], 5, 8, 6, 36, 4.0f),
        new("Anti Infantry", ["Spike Pit", "Falling Logs", "Oil Trench", "Grinding Wheel"], [0, 30, 20, 20], 4, 16, 10, 40),
        new("Anti Ranged", ["Arrow Screen", "Smoke Pots", "Mirror Wall", "Glass Rain"], [0, 30, 20, 20], 4, 16, 10, 40),
        new("Anti Cavalry", ["Caltrops", "Stake Row", "Trip Chains", "Sinking Field"], [0, 30, 20, 20], 4, 16, 10, 40),
    ];

    public static IReadOnlyList<UnitKind> Kinds { get; } = [
        .. lines.SelectMany(line => line.Names.Select((_, index) => Kind(line, index + 1)))];

    public static IEnumerable<UnitKind> Troops => Kinds.Where(unit => !unit.IsTrap);

    public static IEnumerable<UnitKind> Traps => Kinds.Where(unit => unit.IsTrap);

    public static Dictionary<string, object[]> All => new()
    {
        ["troops_overall"] = [.. Troops.Select(TroopOverall)],
        ["troops_resources_requirement"] = [.. Troops.Select(unit => TroopCost(unit, unit.Cost))],
        ["troops_statistics"] = [.. Troops.Select(TroopStatistics)],
        ["troops_healing_resources_requirement"] = [.. Troops.Select(unit => TroopCost(unit, unit.HealingCost))],
        ["traps_overall"] = [.. Traps.Select(TrapOverall)],
        ["traps_resources_requirement"] = [.. Traps.Select(unit => TrapCost(unit, unit.Cost))],
        ["traps_statistics"] = [.. Traps.Select(TrapStatistics)],
        ["traps_repairing_resources_requirement"] = [.. Traps.Select(unit => TrapCost(unit, unit.HealingCost))],
        ["troops_traps_statistics_frontend"] = [.. Kinds.Select(Bars)],
    };

    static readonly Dictionary<string, UnitKind> byId = Kinds.ToDictionary(kind => kind.Id);

    public static UnitKind? Find(string id) => byId.GetValueOrDefault(id);

    static UnitKind Kind(Line line, int tier)
    {
        var doubled = 1 << tier - 1;
        var stronger = Pow(1.6, tier - 1);
        var resources = line.Cost.Select(amount => (double)amount * doubled).ToArray();
        return new($"{line.Id}_{tier}", line.Names[tier - 1], line.Type, new(line.Branch, tier, line.IsTrap))
        {
            Cost = Costs.Of([.. resources, tier > 1 ? 5 * doubled : 0]),
            HealingCost = Costs.Of(resources.Select(amount => 0.4 * amount)),
            Seconds = line.Seconds * doubled,
            Attack = Whole(line.Attack * stronger),
            Defense = Whole(line.Defense * stronger),
            Health = Whole(line.Health * stronger),
            Might = line.IsTrap ? doubled : 2 * doubled,
            Capacity = line.IsTrap ? 0 : Whole(20 * Pow(1.2, tier - 1)),
            Upkeep = line.IsTrap ? 0 : (tier + 1) / 2,
            Speed = line.Speed,
        };
    }

    static TroopOverallData TroopOverall(UnitKind unit) => new()
    {
        troop_id = unit.Id, troop_name = unit.Name, type = unit.Type, tier = unit.Tier, training_time = unit.Seconds,
        healing_time = unit.HealingSeconds,
    };

    static TrapOverallData TrapOverall(UnitKind unit) => new()
    {
        trap_id = unit.Id, trap_name = unit.Name, type = unit.Type, tier = unit.Tier, build_time = unit.Seconds,
        repair_time = unit.HealingSeconds,
    };

    static TroopCostData TroopCost(UnitKind unit, IReadOnlyDictionary<string, int> cost) =>
        new() { troop_id = unit.Id, troop_name = unit.Name, columns = cost.ToColumns() };

    static TrapCostData TrapCost(UnitKind unit, IReadOnlyDictionary<string, int> cost) =>
        new() { trap_id = unit.Id, trap_name = unit.Name, columns = cost.ToColumns() };

    static TroopStatsData TroopStatistics(UnitKind unit) => new()
    {
        troop_id = unit.Id,
        troop_name = unit.Name,
        type = unit.Type,
        tier = unit.Tier,
        upkeep = unit.Upkeep,
        might = unit.Might,
        capacity = unit.Capacity,
        attack = unit.Attack,
        defense = unit.Defense,
        health = unit.Health,
        speed = unit.Speed,
    };

    static TrapStatsData TrapStatistics(UnitKind unit) => new()
    {
        trap_id = unit.Id, trap_name = unit.Name, might = unit.Might, attack = unit.Attack, defense = unit.Defense,
        health = unit.Health,
    };

    static SimplifiedUnitStatData Bars(UnitKind unit) => new()
    {
        troop_trap_id = unit.Id,
        attack = Share(unit, u => u.Attack),
        defense = Share(unit, u => u.Defense),
        health = Share(unit, u => u.Health),
        capacity = Share(unit, u => u.Capacity),
        speed = Share(unit, u => u.Speed),
        upkeep = Share(unit, u => u.Upkeep),
    };

    static float Share(UnitKind unit, Func<UnitKind, float> figure) =>
        MathF.Round(MathF.Min(figure(unit) / Troops.Max(figure), 1), 3);
}
