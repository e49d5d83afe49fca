using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Town;

/// <summary>How the value of each building statistic reads.</summary>
static class BuildingEffectTypes
{
    static readonly string[] flat =
    [
        "building_lvl", "production_per_hour", "bonus_capacity", "troops_train_capacity", "traps_capacity",
        "wall_max_hp", "wall_hp_regen", "infirmary_capacity", "army_size", "army_limit", "max_buildings_farm",
        "max_buildings_logging_camp", "max_buildings_mines", "max_buildings_quarry", "max_buildings_gold_mine",
        "max_buildings_infirmary", "max_buildings_barracks", "guild_help_buildings", "guild_help_research",
        "max_storage_food", "max_storage_stone", "max_storage_wood", "max_storage_ore", "max_storage_gold",
        "supply_capacity", "supply_travel_speed", "max_allied_army_size", "max_coalition_Army_Size",
    ];

    static readonly string[] percentageIncreases =
    [
        "bonus_training_speed", "bonus_army_atk", "defense_bonus", "wall_def", "increase_trap_atk", "army_max_hp",
        "research_speed", "supply_travel_speed_boost", "allied_troops_travel_speed", "increases_coalition_army_atk",
    ];

    public static readonly Dictionary<string, PerkEffectType> All = flat.Select(key => (key, PerkEffectType.Flat))
        .Concat(percentageIncreases.Select(key => (key, PerkEffectType.PercentageIncrease)))
        .Append(("supply_tax", PerkEffectType.Percentage)).ToDictionary();
}
