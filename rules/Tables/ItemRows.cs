namespace Ostrevalde.Rules.Tables;

public record ItemData
{
    public string item_id = "", item_type = "", graphic_id = "";
    public bool visible_backpack, usable_backpack;
    public int use_limit;
}

/// <summary>How much of what using the item gives.</summary>
public record ItemEffectData : OpenRow
{
    public string item_id = "";
}

public record ItemBuffEffectData
{
    public string item_id = "";
    public int time;
    public string buff_id = "";
}

public record TimeskipData
{
    public string item_id = "", speedups_name = "";
    public int? speedup_time;
    public float? speedup_reduce_travel;
    public bool speedup_travel_time, speedup_constructing, speedup_research, speedup_castle_wall, speedup_army,
        speedup_recovery_army,
        speedup_building_traps, speedup_recovery_traps, speedup_hero_rank, speedup_hero_grade;
}
