using System.Text.Json;
using Ostrevalde.Game.Economy;
using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Game.Town;

/// <summary>All levels of all building types.</summary>
public sealed class BuildingContentHandler : ContentPartHandler
{
    /// <summary>So many copies are allowed from this castle level on.</summary>
    public sealed record MaxCountInfo(int maxCount, int castleLvl);

    public sealed class BuildingGroup(string id, List<BuildingContent> levels)
    {
        public readonly string id = id;
        public readonly List<BuildingContent> levels = levels;
        public readonly int maxLevel = levels.Max(level => level.buildingLevel);
        public BuildingContent.StatSummary? statSummary;

        /// <summary>Looks different for each race.</summary>
        public bool usesRaceGraphics;
        public int maxPotentialCount = 1;
        public readonly List<MaxCountInfo> maxCountInfos = [];
    }

    const string CopiesPrefix = "max_buildings_";

    /// <summary>Each has a column for every statistic.</summary>
    public static readonly string[] StatTables = ["building_units_functions", "castle_functions", "vault_functions",
        "trading_post_functions", "research_forge_functions", "guild_buildings_functions"];

    public static readonly string[] standardBuildingColumns = ["building_type", "building_lvl", "building_name"];

    readonly Dictionary<string, List<BuildingContent>> buildingsByStatCache = [];

    public List<BuildingGroup> buildingGroups = [];
    public Dictionary<string, BuildingGroup> buildingGroupsDict = [];

    /// <summary>What a town without any building can store.</summary>
    public readonly Dictionary<string, double> baseCapacities = [];
    public readonly List<string> availableBuildingIds = [];

    public BuildingContent? GetBuildingContent(string id, int level) =>
        GetBuildingContentGroup(id)?.levels.Find(row => row.buildingLevel == level);
    public BuildingGroup? GetBuildingContentGroup(string id) => buildingGroupsDict.GetValueOrDefault(id);
    public Dictionary<string, BuildingGroup> GetBuildingContentGroups() => buildingGroupsDict;
    public int GetMaxBuildingLevel(string id) => GetBuildingContentGroup(id)?.maxLevel ?? -1;
    public BuildingContent.StatSummary GetBuildingStatSummary(string id) =>
        GetBuildingContentGroup(id)?.statSummary ?? new([], null);
    public Dictionary<string, PerkEffectType> GetBuildingEffectTypes() => BuildingEffectTypes.All;

    /// <summary>Every level of the types whose highest level gives this statistic.</summary>
    public List<BuildingContent> GetBuildingsWithStat(string statName)
    {
        if (!buildingsByStatCache.TryGetValue(statName, out var found))
            buildingsByStatCache[statName] = found =
                [.. buildingGroups.Where(group => group.levels[^1].GetExtraStatHolder(statName) is not null)
                    .SelectMany(group => group.levels)];
        return found;
    }

    public override void PrepareContent()
    {
        var types = new OrderedDictionary<string, List<BuildingContent>>();
        if (!LoadLevels(types))
            return;

        buildingGroups = [.. types.Select(type => new BuildingGroup(type.Key, type.Value))];
        buildingGroupsDict = buildingGroups.ToDictionary(group => group.id);
        RefreshMaxCountInfo();
        Load<BuildingStatTableData>("buildings_table", rows => Array.ForEach(rows, SetStatSummary));
        if (Load<StartParamsData>("starting_parameters", SetBaseCapacities))
            Refresh();
    }

    bool LoadLevels(OrderedDictionary<string, List<BuildingContent>> types) =>
        Load<BuildingOverallData>("buildings_overall", rows => Array.ForEach(rows, row => AddLevel(types, row)))
        && LoadColumns("buildings_resources_requirement", types, (level, columns) =>
            level.cost = [.. GetAmounts(columns).Select(cost => new ItemStack(cost.Id, cost.Amount))])
        && LoadColumns("buildings_buildings_requirement", types, (level, columns) =>
            level.requirements = [.. GetAmounts(columns)
                .Select(needed => new BuildingContent.Requirement(needed.Id, needed.Amount))])
        && Load<BuildingResourceData>("building_resources_functions",
            rows => Array.ForEach(rows, row => SetProduction(types, row)))
        && StatTables.All(table => LoadStats(table, types))
        && LoadColumns(BuildingStat.WatchtowerLevel, types,
            (level, columns) => AddStat(level, BuildingStat.WatchtowerLevel, GetWatchtowerLevel(columns)));

    static void AddLevel(OrderedDictionary<string, List<BuildingContent>> types, BuildingOverallData row)
    {
        if (string.IsNullOrEmpty(row.building_type))
            return;

        types.TryAdd(row.building_type, []);
        types[row.building_type].Add(new()
        {
            buildingId = row.building_type,
            buildingLevel = row.building_lvl,
            baseBuildTime = row.build_time,
            destroyTime = row.destroy_time,
            might = row.might,
            buildable = row.buildable,
            movable = row.building_mobility,
            demolishable = row.building_destroy,
            size = row.building_size,
        });
    }

    static BuildingContent? Find(OrderedDictionary<string, List<BuildingContent>> types, string type, int level) =>
        types.GetValueOrDefault(type)?.Find(row => row.buildingLevel == level);

    bool LoadColumns(string tableName, OrderedDictionary<string, List<BuildingContent>> types, Action<BuildingContent,
        IEnumerable<JsonProperty>> use) =>
        Load<JsonElement>(tableName, rows =>
        {
            foreach (var row in rows)
                if (Find(types, row.GetText("building_type"), row.GetWhole("building_lvl")) is { } level)
                    use(level, row.GetColumnsExcept(standardBuildingColumns));
        });

    static IEnumerable<(string Id, int Amount)> GetAmounts(IEnumerable<JsonProperty> columns) => columns
        .Where(column => column.Value.ValueKind != JsonValueKind.Null)
        .Select(column => (column.Name, Amount: column.Value.GetInt32())).Where(column => column.Amount > 0);

    bool LoadStats(string tableName, OrderedDictionary<string, List<BuildingContent>> types) =>
        LoadColumns(tableName, types, (level, columns) =>
        {
            foreach (var column in columns)
                AddStat(level, column.Name,
                    column.Value.ValueKind switch
                    {
                        JsonValueKind.Number => column.Value.GetSingle(),
                        JsonValueKind.True => 1,
                        _ => 0
                    });
        });

    /// <summary>Only what a building really gives becomes a statistic.</summary>
    static void AddStat(BuildingContent level, string name, float value)
    {
        if (value > 0)
            level.extraStats = [.. level.extraStats, new(name, value)];
    }

    static void SetProduction(OrderedDictionary<string, List<BuildingContent>> types, BuildingResourceData row)
    {
        if (Find(types, row.building_type, row.building_lvl) is not { } level)
            return;

        level.affectedResourceIds = [row.resource_id];
        level.extraStats = [];
        AddStat(level, BuildingStat.ProductionPrefix + row.resource_id, row.production_per_hour);
        AddStat(level, "production_per_hour", row.production_per_hour);
        AddStat(level, BuildingStat.CapacityPrefix + row.resource_id, row.bonus_capacity);
        AddStat(level, "bonus_capacity", row.bonus_capacity);
        AddStat(level, BuildingStat.TroopTrainSpeed, row.bonus_training_speed ?? 0);
        AddStat(level, "bonus_army_atk", row.bonus_army_atk ?? 0);
    }

    static int GetWatchtowerLevel(IEnumerable<JsonProperty> columns)
    {
        var on = columns.Where(column => column.Value.ValueKind == JsonValueKind.True).Select(column => column.Name)
            .ToHashSet();
        return on.Contains("fortify")
            ? 11 : Enumerable.Range(0, 12).LastOrDefault(level => on.Contains("watchtower_function_" + level));
    }

    // The castle's highest level tells how many copies there may ever be, the levels below when.
    void RefreshMaxCountInfo()
    {
        if (GetBuildingContentGroup(BuildingId.Castle) is not { } castle) return;
        foreach (var stat in castle.levels[^1].extraStats.Where(stat =>
            stat.name.StartsWith(CopiesPrefix, StringComparison.Ordinal)))
            if (GetBuildingContentGroup(stat.name[CopiesPrefix.Length..]) is { } group)
            {
                group.maxPotentialCount = (int)stat.baseVal;
                foreach (var level in castle.levels)
                    if ((int)level.GetBaseExtraStat(stat.name) is var count and not 0
                        && count != group.maxCountInfos.LastOrDefault()?.maxCount)
                        group.maxCountInfos.Add(new(count, level.buildingLevel));
            }
    }

    void SetStatSummary(BuildingStatTableData row)
    {
        string?[] stats = [row.table_0, row.table_1, row.table_2, row.table_3, row.table_4, row.table_5];
        if (GetBuildingContentGroup(row.building_type) is { } group)
            group.statSummary = new([.. stats.OfType<string>().Where(stat => stat != "")], row.table_bonus_0);
    }

    void SetBaseCapacities(StartParamsData[] rows)
    {
        baseCapacities.Clear();
        foreach (var row in rows)
            baseCapacities[row.resource_id] = row.base_capacity;
    }

    void Refresh()
    {
        availableBuildingIds.Clear();
        availableBuildingIds.AddRange(buildingGroups.Select(group => group.id)
            .Where(id => GetBuildingContent(id, 1) is { buildable: true }));
        buildingsByStatCache.Clear();
        if (GetBuildingContentGroup(BuildingId.Castle) is { } castle)
            castle.usesRaceGraphics = true;
    }
}
