namespace Ostrevalde.Rules.Tables;

public record TroopOverallData
{
    public string troop_id = "", troop_name = "", type = "";
    public int tier, training_time;
    public float healing_time;
}

public record TrapOverallData
{
    public string trap_id = "", trap_name = "", type = "";
    public int tier, build_time;
    public float repair_time;
    public int hard_instant_constructing_cost, hard_instant_repairing_cost;
}

/// <summary>What one troop costs, to train or to heal: a column for each resource.</summary>
public record TroopCostData : OpenRow
{
    public string troop_id = "", troop_name = "";
}

/// <summary>What one trap costs, to build or to repair: a column for each resource.</summary>
public record TrapCostData : OpenRow
{
    public string trap_id = "", trap_name = "";
}

public record TroopStatsData
{
    public string troop_id = "", troop_name = "", type = "";
    public int tier, upkeep, might, capacity, attack, defense, health;
    public float speed;
}

public record TrapStatsData
{
    public string trap_id = "", trap_name = "";
    public int might, attack, defense, health;
}

/// <summary>Bars of the unit window, from 0 to 1.</summary>
public record SimplifiedUnitStatData
{
    public string troop_trap_id = "";
    public float attack, defense, health, capacity, speed, upkeep;
}
