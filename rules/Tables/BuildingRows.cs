namespace Ostrevalde.Rules.Tables;

public record BuildingOverallData
{
    public string building_type = "", building_name = "";
    public int building_lvl, build_time, destroy_time, might, building_size;
    public bool buildable, building_mobility, building_destroy;
}

/// <summary>Costs, required buildings or statistics of one level.</summary>
public record BuildingColumnsData : OpenRow
{
    public string building_type = "";
    public int building_lvl;
}

public record BuildingResourceData
{
    public string building_type = "", building_name = "";
    public int building_lvl;
    public string resource_id = "";
    public int production_per_hour, bonus_capacity;
    public float? bonus_training_speed, bonus_army_atk;
}

public record WatchtowerData
{
    public string building_type = "";
    public int building_lvl;
    public bool watchtower_function_0, watchtower_function_1, watchtower_function_2, watchtower_function_3,
        watchtower_function_4, watchtower_function_5, watchtower_function_6, watchtower_function_7,
        watchtower_function_8, watchtower_function_9, watchtower_function_10, watchtower_function_11, fortify;
}

/// <summary>The statistics that a building's window lists, in this order.</summary>
public record BuildingStatTableData
{
    public string building_type = "";
    public string? table_0, table_1, table_2, table_3, table_4, table_5, table_bonus_0;
}

public record StartParamsData
{
    public string resource_id = "";
    public double base_capacity;
}
