using System.Text.Json;
using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Game.Troops;

/// <summary>All kinds of troops and traps.</summary>
public sealed class UnitContentHandler : ContentPartHandler
{
    public const string TroopsOverallTableName = "troops_overall", TroopsCostTableName = "troops_resources_requirement",
        TroopsStatsTableName = "troops_statistics", TroopsHealingTableName = "troops_healing_resources_requirement",
        TrapsOverallTableName = "traps_overall", TrapsCostTableName = "traps_resources_requirement",
        TrapsStatsTableName = "traps_statistics", TrapsHealingTableName = "traps_repairing_resources_requirement",
        SimplifiedUnitStatsTableName = "troops_traps_statistics_frontend";

    public List<UnitContent> troopUnitsContent = [], trapUnitsContent = [];

    /// <summary>In the order in which they appear.</summary>
    public int[] availableTiers = [];

    public Dictionary<string, UnitContent> GetAllUnitsContent()
    {
        var all = new Dictionary<string, UnitContent>();
        foreach (var unit in troopUnitsContent.Concat(trapUnitsContent)) all[unit.Id] = unit;
        return all;
    }

    public override void PrepareContent()
    {
        List<UnitContent> troops = [], traps = [];
        if (Load<TroopOverallData>(TroopsOverallTableName, rows => troops.AddRange(rows.Select(CreateTroop)))
            && LoadCosts(TroopsCostTableName, troops, "troop", (unit, costs) => unit.BuildCosts = costs)
            && Load<TroopStatsData>(TroopsStatsTableName, rows => Array.ForEach(rows, row => SetStats(troops, row)))
            && LoadCosts(TroopsHealingTableName, troops, "troop", (unit, costs) => unit.HealCosts = costs))
            troopUnitsContent = troops;

        if (Load<TrapOverallData>(TrapsOverallTableName, rows => traps.AddRange(rows.Select(CreateTrap)))
            && LoadCosts(TrapsCostTableName, traps, "trap", (unit, costs) => unit.BuildCosts = costs)
            && Load<TrapStatsData>(TrapsStatsTableName, rows => Array.ForEach(rows, row => SetStats(traps, row)))
            && LoadCosts(TrapsHealingTableName, traps, "trap", (unit, costs) => unit.HealCosts = costs))
            trapUnitsContent = traps;

        Load<SimplifiedUnitStatData>(SimplifiedUnitStatsTableName, rows => Array.ForEach(rows, SetSimplifiedStats));
        availableTiers = [.. troopUnitsContent.Concat(trapUnitsContent).Select(unit => unit.Tier).Distinct()];
    }

    static UnitContent CreateTroop(TroopOverallData row) => new()
    {
        Id = row.troop_id,
        Type = UnitType.Troop,
        SubType = UnitHelper.ParseSubType(row.type),
        Tier = row.tier,
        BuildTime = row.training_time,
        HealTime = row.healing_time,
    };

    static UnitContent CreateTrap(TrapOverallData row) => new()
    {
        Id = row.trap_id,
        Type = UnitType.Trap,
        SubType = UnitHelper.ParseSubType(row.type),
        Tier = row.tier,
        BuildTime = row.build_time,
        HealTime = row.repair_time,
    };

    bool LoadCosts(string tableName, List<UnitContent> units, string kind, Action<UnitContent, ItemPile[]> set) =>
        Load<JsonElement>(tableName, rows =>
        {
            foreach (var row in rows)
                if (units.Find(unit => unit.Id == row.GetText(kind + "_id")) is { } unit)
                    set(unit, [.. row.GetColumnsExcept([kind + "_id", kind + "_name"])
                        .Select(column => new ItemPile(column.Name, column.Value.GetInt32()))
                        .Where(cost => cost.amount > 0)]);
        });

    static void SetStats(List<UnitContent> troops, TroopStatsData row)
    {
        if (troops.Find(unit => unit.Id == row.troop_id) is not { } troop) return;

        troop.attack = row.attack;
        troop.defense = row.defense;
        troop.health = row.health;
        troop.might = row.might;
        troop.capacity = row.capacity;
        troop.speed = row.speed;
        troop.upkeep = row.upkeep;
    }

    static void SetStats(List<UnitContent> traps, TrapStatsData row)
    {
        if (traps.Find(unit => unit.Id == row.trap_id) is { } trap)
        {
            trap.attack = row.attack;
            trap.defense = row.defense;
            trap.health = row.health;
            trap.might = row.might;
        }
    }

    void SetSimplifiedStats(SimplifiedUnitStatData row)
    {
        if (troopUnitsContent.Concat(trapUnitsContent).FirstOrDefault(unit => unit.Id == row.troop_trap_id) is { } found)
            found.simplifiedStats =
            [
                new(UnitStat.Attack, row.attack),
                new(UnitStat.Defense, row.defense),
                new(UnitStat.Health, row.health),
                new(UnitStat.Capacity, row.capacity),
                new(UnitStat.Speed, row.speed),
                new(UnitStat.Upkeep, row.upkeep),
            ];
    }
}
