using System.Text.Json;
using Ostrevalde.Rules;
using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Game.Economy;

/// <summary>All technologies, level by level, and what scouts can do.</summary>
public sealed class ResearchContentHandler : ContentPartHandler
{
    public const string OverallTableName = "research_overall", CostsTableName = "research_resources_requirement",
        BuildingReqTableName = "research_building_requirement", TechReqTableNamePrefix = "rsrch_tech_req_",
        EffectTableNamePrefix = "research_functions_", ScoutDetailTableName = "research_scout";

    static readonly string[] baseTechnologyFieldNames = ["technology_id", "technology_lvl", ""];

    public TechnologyContent[] technologies = [];
    public string[] categories = [];
    public ScoutLevelContent[] scoutLevels = [];

    /// <summary>The highest level that each technology has ever had.</summary>
    public readonly Dictionary<string, int> maxTechLevels = [];
    public Dictionary<string, PerkEffectType> techEffectTypes => TechEffectTypes.All;

    /// <summary>Ids that rows name although no technology has them.</summary>
    public readonly List<string> problematicIds = [];

    public override void PrepareContent()
    {
        problematicIds.Clear();
        _ = Load<TechnologyData>(OverallTableName, SetTechnologies)
            && LoadColumns(CostsTableName, (technology, columns) =>
                technology.cost = [.. columns.Where(IsNumber)
                    .Select(column => new ItemStack(column.Name, (int)column.Value.GetDouble()))])
            && Load<TechnologyBuildingData>(BuildingReqTableName, rows => Array.ForEach(rows, SetAcademyLevel))
            && Array.TrueForAll(categories, category => LoadColumns(TechReqTableNamePrefix + category, SetRequirements))
            && Array.TrueForAll(categories, category => LoadColumns(EffectTableNamePrefix + category, SetEffect))
            && Load<ScoutLevelData>(ScoutDetailTableName, rows => scoutLevels = [.. rows.Select(CreateScoutLevel)]);
    }

    void SetTechnologies(TechnologyData[] rows)
    {
        var category = "";
        technologies = [.. rows.Select(row =>
            CreateTechnology(row, category = string.IsNullOrEmpty(row.type) ? category : row.type))];
        categories = [.. technologies.Select(technology => technology.category).Where(name => name != "").Distinct()];
        foreach (var technology in technologies)
            maxTechLevels[technology.id] = Math.Max(maxTechLevels.GetValueOrDefault(technology.id), technology.level);
    }

    static TechnologyContent CreateTechnology(TechnologyData row, string category) => new()
    {
        id = row.technology_id,
        level = row.technology_lvl,
        category = category,
        baseResearchDuration = row.research_time,
        mightBonus = row.player_might,
    };

    bool LoadColumns(string tableName, Action<TechnologyContent, IEnumerable<JsonProperty>> use) =>
        Load<JsonElement>(tableName, rows =>
        {
            foreach (var row in rows)
                if (Find(row.GetText("technology_id"), row.GetWhole("technology_lvl")) is { } technology)
                    use(technology, row.GetColumnsExcept(baseTechnologyFieldNames));
        });

    TechnologyContent? Find(string id, int level)
    {
        var found = Array.Find(technologies, technology => technology.id == id && technology.level == level);
        if (found is null)
            problematicIds.Add(id);
        return found;
    }

    void SetAcademyLevel(TechnologyBuildingData row)
    {
        if (Find(row.technology_id, row.technology_lvl) is { } technology)
            technology.academyLevelReq = row.academy_lvl;
    }

    void SetRequirements(TechnologyContent technology, IEnumerable<JsonProperty> columns) => technology.techRequirements =
        [.. columns.Where(column => IsNumber(column) && column.Value.TryGetInt32(out var level) && level > 0
            && IsKnown(column.Name))
            .Select(column => new TechnologyContent.TechRequirement(column.Name, column.Value.GetInt32()))];

    bool IsKnown(string id)
    {
        var known = Array.Exists(technologies, technology => technology.id == id);
        if (!known)
            problematicIds.Add(id);
        return known;
    }

    // The last column that says something wins.
    static void SetEffect(TechnologyContent technology, IEnumerable<JsonProperty> columns)
    {
        foreach (var column in columns)
            technology.effect = CreateEffect(column) ?? technology.effect;
    }

    static ResearchEffect? CreateEffect(JsonProperty column)
    {
        if (IsNumber(column))
            return column.Value.GetSingle() is var number and not 0 ? new(GetEffectKey(column.Name), number) : null;

        var text = column.Value.ValueKind is JsonValueKind.True or JsonValueKind.False
            ? column.Name : column.Value.ToString();
        return text == "" ? null : new(GetEffectKey(column.Name), 0, text);
    }

    /// <summary>"march_speed_2" is another column for "march_speed".</summary>
    static string GetEffectKey(string column)
    {
        var end = column.LastIndexOf('_');
        return end > 0 && int.TryParse(column.AsSpan(end + 1), out _) ? column[..end] : column;
    }

    static bool IsNumber(JsonProperty column) => column.Value.ValueKind == JsonValueKind.Number;

    static ScoutLevelContent CreateScoutLevel(ScoutLevelData row) => new()
    {
        id = row.scout_id,
        level = row.scout_level,
        speed = row.troop_speed,
        infoTroop = new(row.scout_army, row.scout_infantry, row.scout_ranged, row.scout_cavalry, row.scout_siege,
            row.scout_troops_all),
        infoTrap = new(row.scout_trap, row.scout_anti_infantry, row.scout_anti_ranged, row.scout_anti_cavalry, false,
            row.scout_traps_all),
        infoGarrison = new(row.scout_garrison, row.scout_garrison_infantry, row.scout_garrison_ranged,
            row.scout_garrison_cavalry,
            row.scout_garrison_siege, row.scout_garrison_all),
        infoReinforcement = new(row.scout_reinforce, row.scout_reinforce_infantry, row.scout_reinforce_ranged,
            row.scout_reinforce_cavalry,
            row.scout_reinforce_siege, row.scout_reinforce_all),
        canScoutIfLeaderPresent = row.scout_leader_in_castle,
        canScoutWallHp = row.scout_wall_hp,
        canScoutReinforcementPlayerName = row.scout_reinforce_player_name,
        canScoutGarrisonPlayerName = row.scout_garrison_player_name,
        canScoutHeroes = row.scout_heroes,
        canScoutReinforcementHeroes = row.scout_reinforce_heroes,
        canScoutGarrisonHeroes = row.scout_garrison_heroes,
        canScoutLeader = row.scout_leader,
        canScoutRank = row.scout_player_rank,
        canScoutWoundedTroops = row.scout_wounded,
        canScoutDamagedTraps = row.scout_broken_traps,
        canScoutBuildings = row.scout_buildings,
        canScoutBoosts = row.scout_city_boosts,
    };
}
