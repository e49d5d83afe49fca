using Ostrevalde.Rules.Tables;
using static Ostrevalde.Server.Content.Curves;

namespace Ostrevalde.Server.Content;

/// <summary>One level of a building type: what it costs and needs, and the statistics that it gives.</summary>
public sealed record BuildingLevel(string Type, int Level, int Seconds, int Might,
    IReadOnlyDictionary<string, int> Cost, IReadOnlyDictionary<string, int> Requirements,
        IReadOnlyDictionary<string, double> Statistics);

public static class BuildingTables
{
    /// <param name="Work">Shares of work in each level.</param>
    /// <param name="Shares">Cost shares of food, wood, stone, ore and gold.</param>
    /// <param name="Copies">The castle level that allows each copy.</param>
    record Kind(string Id, string Name, double Work, double[] Shares, int[] Copies);

    static readonly Kind[] kinds =
    [
        new("castle", "Castle", 1.5, [4, 6, 6, 4, 2], [1]),
        new("wall", "Wall", 0.8, [0, 2, 6, 3, 0], [1]),
        new("watchtower", "Watchtower", 0.6, [0, 3, 3, 1, 0], [1]),
        new("vault", "Vault", 0.7, [0, 3, 4, 3, 0], [1]),
        new("farm", "Farm", 0.5, [0, 2, 1, 1, 0], [1, 2, 4, 7]),
        new("logging_camp", "Logging Camp", 0.5, [1, 0, 2, 1, 0], [1, 2, 4, 7]),
        new("quarry", "Quarry", 0.5, [1, 2, 0, 1, 0], [1, 3, 5, 8]),
        new("mines", "Ore Mine", 0.5, [1, 2, 1, 0, 0], [1, 3, 5, 8]),
        new("gold_mine", "Gold Mine", 0.6, [2, 2, 2, 2, 0], [1, 4, 7]),
        new("infirmary", "Infirmary", 0.6, [2, 3, 2, 1, 0], [1, 5, 8]),
        new("barracks", "Barracks", 1.0, [3, 4, 7, 3, 0], [1, 4, 7]),
        new("academy", "Academy", 0.9, [3, 4, 3, 2, 1], [1]),
        new("embassy", "Embassy", 0.7, [3, 3, 3, 1, 1], [1]),
        new("trading_post", "Trading Post", 0.7, [2, 4, 2, 1, 1], [1]),
        new("battle_hall", "Battle Hall", 0.8, [3, 3, 4, 4, 2], [1]),
    ];

    static readonly Dictionary<string, string> produced = new()
    {
        ["farm"] = "food", ["logging_camp"] = "wood", ["quarry"] = "stone", ["mines"] = "ore",
        ["gold_mine"] = "gold"
    };

    /// <summary>They stand where the town was founded and are never built anew, moved or torn down.</summary>
    static readonly string[] founded = ["castle", "wall", "watchtower"];

    /// <summary>What the castle waits for: each of these must have reached its present level.</summary>
    static readonly string[] castleNeeds = ["wall", "vault", "academy", "barracks", "infirmary", "watchtower", "farm"];

    public static IReadOnlyList<BuildingLevel> Levels { get; } = [
        .. kinds.SelectMany(kind => Curves.Levels.Select(level => Level(kind, level)))];

    static readonly Dictionary<(string, int), BuildingLevel> byLevel = Levels.ToDictionary(b => (b.Type, b.Level));

    public static BuildingLevel? Find(string type, int level) => byLevel.GetValueOrDefault((type, level));

    public static Dictionary<string, object[]> All => new(Levels.GroupBy(StatisticsTable).ToDictionary(b => b.Key, Statistics))
    {
        ["buildings_overall"] = [.. Levels.Select(Overall)],
        ["buildings_resources_requirement"] = Columns(Levels, b => b.Cost),
        ["buildings_buildings_requirement"] = Columns(Levels, b => b.Requirements),
        ["buildings_table"] = [.. kinds.Select(Summary)],
        ["starting_parameters"] = [
            .. GameConstants.ResourceIds.Select(id => new StartParamsData { resource_id = id, base_capacity = 20000 })],
    };

    /// <summary>Where the client looks for them.</summary>
    static string StatisticsTable(BuildingLevel b) => b.Type switch
    {
        "castle" => "castle_functions",
        "vault" => "vault_functions",
        "trading_post" => "trading_post_functions",
        "academy" => "research_forge_functions",
        "embassy" or "battle_hall" => "guild_buildings_functions",
        "watchtower" => "watchtower_functions",
        _ => produced.ContainsKey(b.Type) ? "building_resources_functions" : "building_units_functions",
    };

    static object[] Statistics(IGrouping<string, BuildingLevel> table) => table.Key switch
    {
        "watchtower_functions" => [.. table.Select(b => Watchtower(b.Level))],
        "building_resources_functions" => [.. table.Select(Production)],
        _ => Columns(table, b => b.Statistics),
    };

    static BuildingLevel Level(Kind kind, int level) => new(kind.Id, level, Seconds(kind, level),
        Whole((kind.Id == "castle" ? 100 : 20) * Might(level)), Cost(kind, level), Requirements(kind.Id, level),
        Statistics(kind.Id, level));

    // The tutorial pays for the first barracks in exactly these amounts.
    static bool IsFirstBarracks(Kind kind, int level) => kind.Id == "barracks" && level == 1;

    static int Seconds(Kind kind, int level) => IsFirstBarracks(kind, level) ? 80 : Whole(kind.Work * Work(level));

    static Dictionary<string, int> Cost(Kind kind, int level)
    {
        if (IsFirstBarracks(kind, level)) return Costs.Of([272, 397, 635, 236, 0]);

        var cost = Costs.Of(kind.Shares.Select(share => share * CostShare(level)));
        if (kind.Id == "castle" && level > 8) cost["golden_hammer"] = level - 8;
        return cost;
    }

    static Dictionary<string, int> Requirements(string type, int level) => (type, level) switch
    {
        (_, 1) => [],
        ("castle", _) => castleNeeds.ToDictionary(needed => needed, _ => level - 1),
        _ => new() { ["castle"] = level },
    };

    static Dictionary<string, double> Statistics(string type, int level) => type switch
    {
        "castle" => Castle(level),
        "vault" => Vault(level),
        "barracks" => new() { ["troops_train_capacity"] = TrainingOrder(level), ["bonus_training_speed"] = level - 1 },
        "infirmary" => new() { ["infirmary_capacity"] = Growing(100, 1.4, level) },
        "wall" => Wall(level),
        "academy" => new() { ["research_speed"] = 2 * (level - 1) },
        "embassy" => new()
        {
            ["max_allied_army_size"] = ArmySize(level) / 2,
            ["guild_help_buildings"] = 5 + level,
            ["guild_help_research"] = 5 + level,
            ["allied_troops_travel_speed"] = 5 * level,
        },
        "battle_hall" =>
            new() { ["max_coalition_Army_Size"] = 3 * ArmySize(level), ["increases_coalition_army_atk"] = level },
        "trading_post" => new()
        {
            ["supply_capacity"] = Growing(5000, 1.8, level),
            ["supply_travel_speed"] = 10,
            ["supply_travel_speed_boost"] = 10 * (level - 1),
            ["supply_tax"] = 32 - 3 * level,
        },
        "watchtower" => new() { ["watchtower_functions"] = level == HighestLevel ? 11 : level },
        _ => new()
        {
            ["res_prod_" + produced[type]] = Output(type, level),
            ["production_per_hour"] = Output(type, level),
            ["res_cap_" + produced[type]] = 2 * Output(type, level),
            ["bonus_capacity"] = 2 * Output(type, level),
        },
    };

    static Dictionary<string, double> Castle(int level)
    {
        var statistics = new Dictionary<string, double>
        {
            ["army_size"] = ArmySize(level), ["army_limit"] = 2 + level / 4,
            ["stationed_heroes"] = Math.Min((level + 3) / 2, 5),
        };
        foreach (var kind in kinds.Where(kind => kind.Copies.Length > 1))
            statistics["max_buildings_" + kind.Id] = kind.Copies.Count(castle => castle <= level);
        return statistics;
    }

    static Dictionary<string, double> Vault(int level) =>
        GameConstants.ResourceIds.Select(id => ("res_cap_" + id, (double)VaultStorage(level)))
        .Concat(GameConstants.ResourceIds.Select(id => ("max_storage_" + id, 0.4 * VaultStorage(level))))
        .ToDictionary(s => s.Item1, s => s.Item2);

    static Dictionary<string, double> Wall(int level)
    {
        var health = Growing(1000, 1.5, level);
        return new()
        {
            ["wall_max_hp"] = health, ["wall_hp_regen"] = health / 2000.0,
            ["traps_capacity"] = Growing(50, 1.4, level), ["wall_def"] = level
        };
    }

    static int Growing(double first, double factor, int level) => Whole(first * Math.Pow(factor, level - 1));

    static int Output(string type, int level) =>
        type == "gold_mine" ? Curves.Production(level) / 2 : Curves.Production(level);

    static BuildingOverallData Overall(BuildingLevel b) => new()
    {
        building_type = b.Type,
        building_name = kinds.First(kind => kind.Id == b.Type).Name,
        building_lvl = b.Level,
        build_time = b.Seconds,
        destroy_time = 30,
        might = b.Might,
        building_size = b.Type == "castle" ? 10 : 5,
        buildable = !founded.Contains(b.Type),
        building_mobility = !founded.Contains(b.Type),
        building_destroy = !founded.Contains(b.Type),
    };

    static object[] Columns<T>(IEnumerable<BuildingLevel> levels, Func<BuildingLevel,
        IReadOnlyDictionary<string, T>> values) where T : notnull =>
        [.. levels.Select(b =>
            new BuildingColumnsData { building_type = b.Type, building_lvl = b.Level,
                columns = values(b).ToColumns() })];

    static BuildingResourceData Production(BuildingLevel b) => new()
    {
        building_type = b.Type,
        building_lvl = b.Level,
        resource_id = produced[b.Type],
        production_per_hour = Output(b.Type, b.Level),
        bonus_capacity = 2 * Output(b.Type, b.Level),
    };

    static WatchtowerData Watchtower(int level) => new()
    {
        building_type = "watchtower",
        building_lvl = level,
        watchtower_function_0 = true,
        watchtower_function_1 = level >= 1,
        watchtower_function_2 = level >= 2,
        watchtower_function_3 = level >= 3,
        watchtower_function_4 = level >= 4,
        watchtower_function_5 = level >= 5,
        watchtower_function_6 = level >= 6,
        watchtower_function_7 = level >= 7,
        watchtower_function_8 = level >= 8,
        watchtower_function_9 = level >= 9,
        watchtower_function_10 = level >= 10,
        fortify = level == HighestLevel,
    };

    static BuildingStatTableData Summary(Kind kind)
    {
        if (kind.Id == "watchtower") return new() { building_type = kind.Id, table_bonus_0 = "watchtower_functions" };

        // The vault's window has room for one of its capacities, which are the same for all resources.
        var keys = Statistics(kind.Id, HighestLevel).Keys.Where(key => !key.StartsWith("res_") || kind.Id == "vault"
            && key == "res_cap_food").ToArray();
        return new()
        {
            building_type = kind.Id,
            table_0 = keys.ElementAtOrDefault(0),
            table_1 = keys.ElementAtOrDefault(1),
            table_2 = keys.ElementAtOrDefault(2),
            table_3 = keys.ElementAtOrDefault(3),
            table_4 = keys.ElementAtOrDefault(4),
            table_5 = keys.ElementAtOrDefault(5),
        };
    }
}
