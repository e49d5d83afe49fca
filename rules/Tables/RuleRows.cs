namespace Ostrevalde.Rules.Tables;

public record KingdomRulesData
{
    public int resources_cancel_return, premium_items_cancel_return, units_resources_cancel_return,
        rsrch_resources_cancel_return,
        rsrch_premium_items_cancel_return, map_army_distance, player_bookmark_limit, acc_link_hard;
}

public record TimeControlData
{
    public int time_to_repair_wall;
}

public record RelocatorData
{
    public string item_id = "", name = "";
    public bool change_kingdom, relocator_kingdom, relocator_random_kingdom;
    public float usable_days;
    public int max_lvl;
}

public record RaceData
{
    public string race_id = "", hero_id = "";
}

public record EnergyData
{
    public int energy;
    public float energy_regeneration;
    public int stamina;
    public float stamina_regeneration;
    public int campaign_hard;
}

public record ExtraHuntInfoData
{
    public int monster_lvl, army_size, army_speed;
}

public record BuffOverallData
{
    public string buff_id = "";
    public string[] buff_effects = [];
    public string buff_group = "";
}

public record BuffEffectData
{
    public string effect_id = "", buff_base_effect = "";
    public int numeric_value;
}

public record PlayerLevelData
{
    public int player_lvl, player_exp_needed;
}

public record RaterData
{
    public string item_id = "";
    public int amount;
}
