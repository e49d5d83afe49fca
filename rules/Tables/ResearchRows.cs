namespace Ostrevalde.Rules.Tables;

public record TechnologyData
{
    public string technology_id = "";
    public int technology_lvl;
    public string type = "";
    public int research_time, player_might, gold_instant_cost;
}

/// <summary>Costs, needed technologies or the effect of one level.</summary>
public record TechnologyColumnsData : OpenRow
{
    public string technology_id = "";
    public int technology_lvl;
}

public record TechnologyBuildingData
{
    public string technology_id = "";
    public int technology_lvl, academy_lvl;
}

public record ScoutLevelData
{
    public string scout_id = "";
    public int scout_level;
    public float troop_speed;
    public bool scout_army, scout_infantry, scout_ranged, scout_cavalry, scout_siege, scout_troops_all;
    public bool scout_trap, scout_anti_infantry, scout_anti_ranged, scout_anti_cavalry, scout_traps_all;
    public bool scout_garrison, scout_garrison_infantry, scout_garrison_ranged, scout_garrison_cavalry,
        scout_garrison_siege, scout_garrison_all;
    public bool scout_reinforce, scout_reinforce_infantry, scout_reinforce_ranged, scout_reinforce_cavalry,
        scout_reinforce_siege, scout_reinforce_all;
    public bool scout_leader_in_castle, scout_wall_hp, scout_reinforce_player_name, scout_garrison_player_name, scout_heroes,
        scout_reinforce_heroes, scout_garrison_heroes, scout_leader, scout_player_rank, scout_wounded, scout_broken_traps,
        scout_buildings, scout_city_boosts;
}
