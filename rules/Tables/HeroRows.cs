namespace Ostrevalde.Rules.Tables;

public record HeroStatisticsData
{
    public string hero_id = "", hero_name = "", race_id = "", troops_type = "", hero_grade = "", dmg_type = "", role = "";
    public float speed, base_might, grade_might_growth;
    public float base_str, grade_str_growth, base_dex, grade_dex_growth, base_int, grade_int_growth;
    public float base_hp, max_up, up_damage_made, up_damage_taken, up_killed, base_def, base_mdef, base_atk, base_matk,
        base_attack_speed, base_range, base_pcritical, pcritical_dmg, base_mcritical, mcritical_dmg,
        base_dodge, base_accuracy, base_life_leech, base_recovery, base_recharge;
}

public record HeroRankData
{
    public string hero_id = "";
    public int hero_rank, rank_time, rank_command;
    public float rank_base_might;
    public string rank_battle_skill_id = "";
    public int[] rank_hero_skill_id = [];
    public float rank_base_str, rank_base_dex, rank_base_int;
    public float rank_base_recovery, rank_base_recharge, rank_base_dodge, rank_base_accuracy, rank_base_life_leech;
    public string needed_heroes_eq_00 = "", needed_heroes_eq_01 = "", needed_heroes_eq_02 = "",
        needed_heroes_eq_03 = "", needed_heroes_eq_04 = "", needed_heroes_eq_05 = "";
}

/// <summary>A skill of the hero battle. A column that a row leaves out is an effect that the skill doesn't have.</summary>
public record HeroSkillData
{
    public string hero_id = "";
    public int skill_number;
    public string skill_name = "", type = "", target = "", target_who = "", target_how = "";
    public int range;
    public int[] aoe = [];
    public float casting, rest_time;

    public float? cooldown, effect_duration, skill_duration;
    public int? effect_ticks, skill_ticks;

    public int? dmg, mdmg, mdmg_triggered, restores_hp, hp_per_tick;
    public float? dmg_growth, mdmg_growth;
    public int? mdmg_triggered_growth, restores_hp_growth, hp_per_tick_growth;

    public float? mdmg_per_tick, mdmg_per_tick_growth, bleed_dmg_per_tick, bleed_dmg_per_tick_growth,
        poison_dmg_per_tick, poison_dmg_per_tick_growth, absorbs_dmg, absorbs_dmg_growth,
        absorbs_mdmg, absorbs_mdmg_growth, up_per_sec, up_per_sec_growth;

    public float? increases_str, increases_str_growth, increases_dex, increases_dex_growth, increases_int,
        increases_int_growth,
        increases_atk, increases_atk_growth, increases_matk, increases_matk_growth,
        increases_def, increases_def_growth, increases_mdef, increases_mdef_growth,
        increases_recovery, increases_recovery_growth, increases_recharge, increases_recharge_growth,
        increases_healing_energy, increases_healing_energy_growth, increases_reflex, increases_reflex_growth,
        increases_pierce, increases_pierce_growth, increases_mpierce, increases_mpierce_growth,
        increases_life_leech, increases_life_leech_growth, increases_accuracy, increases_accuracy_growth;

    public bool? effect_burn, effect_bleeding, effect_poison, effect_stun, effect_freeze,
        effect_ultimate_lock, effect_pconstraint, effect_mconstraint,
        effect_blind, effect_exposed, effect_confused, effect_knockback, effect_rapid;
    public float? effect_blind_accuracy, effect_blind_accuracy_growth, effect_exposed_def, effect_exposed_def_growth,
        effect_confused_mdef, effect_confused_mdef_growth, effect_knockback_distance,
        effect_rapid_attack_speed, effect_rapid_attack_speed_growth, effect_chance_higher_lvl, effect_chance_lower_lvl;
}

/// <summary>The souls that a hero needs for a grade. The first row of a hero is the unlock.</summary>
public record GradeData
{
    public string hero_id = "", grade = "";
    public int time;
    public string item_id = "";
    public int amount;
}

public record PassiveSkillData
{
    public string skill_id = "", skill_name = "", skill_type = "";
    public float grade_common, grade_uncommon, grade_rare, grade_epic, grade_legendary;
}

public record LevelData
{
    public int hero_lvl, player_lvl, hero_needed_exp;
}

public record GearData
{
    public string gear_id = "";
    public int hero_eq_might, hero_eq_str, hero_eq_dex, hero_eq_int;
}
