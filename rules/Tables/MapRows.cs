namespace Ostrevalde.Rules.Tables;

public record MonsterOverallData
{
    public string monster_id = "", monster_name = "";
    public int lvl, energy_cost;
}

public record MonsterStatsData
{
    public string monster_id = "";
    public int lvl, base_hp;
}

/// <summary>What a hunter's next attack on the same monster adds, in percent.</summary>
public record MonsterConsecutiveDamageData
{
    public int monster_hit_row;
    public float monster_boost_dmg;
}

public record MonsterPrizesChanceData
{
    public string monster_id = "";
    public int lvl;
    public string[] reward_id = [];
    public string type = "";
    public int reward_amount;
    public int[] chance = [];
}

public record ResourceTileData
{
    public string id = "", name = "";
    public int lvl;
    public string resource_id = "";
    public int resource_amount;
    public float gathering_speed;
}

public record ScoutCostData
{
    public int building_lvl, scout_resource_cost;
}

public record BattleTimeData
{
    public string battle_time_id = "";
    public int time;
}
