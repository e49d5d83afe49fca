using Ostrevalde.Game.Content;
using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Game.Kingdom;

/// <summary>What lies on the kingdom map, and what marches cost there.</summary>
public sealed class MapContentHandler : ContentPartHandler
{
    public const string MonsterTableName = "monsters_overall", MonsterStatsName = "monsters_statistics",
        MonsterConsecutiveAttackBonusTableName = "monsters_hit_row", ResourceTableName = "resource_tiles",
        MonsterPrizesChanceTableName = "monsters_prizes_chances", ScoutCostTableName = "scout",
        BattleTimeTableName = "battle_time";

    public MonsterLocationContent[] monsterLocations = [];
    public ResourceLocationContent[] resourceLocations = [];

    /// <summary>Percent for the first, second and later attacks in a row.</summary>
    public Dictionary<int, int> monsterConsecutiveAttackBonuses = [];
    public Dictionary<int, int> scoutCostAgainstCastleLevel = [];

    /// <summary>Seconds that a rally may wait for others, in table order.</summary>
    public readonly OrderedDictionary<string, int> rallyTimes = [];
    public string? DefaultRallyTimeId { get; set; }

    public override void PrepareContent()
    {
        _ = Load<MonsterOverallData>(MonsterTableName, rows => monsterLocations = [.. rows.Select(CreateMonster)])
            && Load<MonsterStatsData>(MonsterStatsName, rows => Array.ForEach(rows, SetHealth))
            && Load<MonsterConsecutiveDamageData>(MonsterConsecutiveAttackBonusTableName, SetAttackBonuses)
            && Load<ResourceTileData>(ResourceTableName, rows => resourceLocations = [.. rows.Select(row =>
                new ResourceLocationContent(row.id, row.name, row.lvl, row.resource_id, row.resource_amount,
                    row.gathering_speed))])
            && Load<MonsterPrizesChanceData>(MonsterPrizesChanceTableName, rows => Array.ForEach(rows, AddDrop))
            && Load<ScoutCostData>(ScoutCostTableName, SetScoutCosts)
            && Load<BattleTimeData>(BattleTimeTableName, SetRallyTimes);
    }

    static MonsterLocationContent CreateMonster(MonsterOverallData row) => new()
    {
        id = row.monster_id,
        name = string.IsNullOrEmpty(row.monster_name) ? "<no name>" : row.monster_name,
        level = row.lvl,
        energyCost = row.energy_cost,
    };

    MonsterLocationContent? Find(string id, int level) =>
        Array.Find(monsterLocations, monster => monster.id == id && monster.level == level);

    void SetHealth(MonsterStatsData row)
    {
        if (Find(row.monster_id, row.lvl) is { } monster) monster.hp = row.base_hp;
    }

    void SetAttackBonuses(MonsterConsecutiveDamageData[] rows)
    {
        monsterConsecutiveAttackBonuses = [];
        foreach (var row in rows) monsterConsecutiveAttackBonuses[row.monster_hit_row] = (int)row.monster_boost_dmg;
    }

    void AddDrop(MonsterPrizesChanceData row)
    {
        if (row.reward_id is [.., var item] && ContentHandler.Instance.inventoryContent.IsItemDefined(item))
            Find(row.monster_id, row.lvl)?.drops.Add(new(item));
    }

    void SetScoutCosts(ScoutCostData[] rows)
    {
        scoutCostAgainstCastleLevel = [];
        foreach (var row in rows) scoutCostAgainstCastleLevel[row.building_lvl] = row.scout_resource_cost;
    }

    void SetRallyTimes(BattleTimeData[] rows)
    {
        rallyTimes.Clear();
        foreach (var row in rows.Where(row => row.battle_time_id.StartsWith("rally", StringComparison.Ordinal)))
            rallyTimes[row.battle_time_id] = row.time;
        DefaultRallyTimeId = rallyTimes.Keys.FirstOrDefault("");
    }
}
