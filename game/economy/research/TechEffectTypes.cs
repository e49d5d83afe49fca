namespace Ostrevalde.Game.Economy;

/// <summary>How the value of each research effect reads. One that is missing here is so many percent more.</summary>
static class TechEffectTypes
{
    static readonly string[] troops = ["inf", "sge", "rng", "cav"];

    static readonly string[] increases =
    [
        "construction_speed", "stone_production", "food_production", "ore_production", "wood_production",
        "troop_capacity", "vault_capacity", "gathering_speed", "training_speed", "march_speed", "trap_crafting",
        "energy_recovery", "monster_travel_speed", "monster_hunter", "survival_tactics", "hunter_recovery", "wall_def",
        "wall_repair", "wall_durability", "barracks_expansion", "troops_healing",
        .. new[] { "inf", "sge", "rng", "cav", "army", "trap" }.SelectMany(kind =>
            new[] { kind + "_atk", kind + "_def", kind + "_hp" }),
        "trap_t1_retrieval", "trap_t2_retrieval", "trap_t3_retrieval", "trap_t4_retrieval",
    ];

    static readonly string[] decreases = ["energy_saver", .. OfTiers(troops, 1, "funding")];

    static readonly string[] flatIncreases = ["wall_strength", "aggressive_hunter", "energy_limit", "bigger_army",
        "mp_advantage"];

    static readonly string[] switches =
    [
        "monster_1_unlock", "monster_2_unlock", "monster_3_unlock", "monster_4_unlock", "monster_5_unlock",
        .. OfTiers(troops, 2, "unlock"), .. OfTiers(["ainf", "arng", "acav"], 1, "unlock"), "gathering_priority",
        "rally_priority",
    ];

    static IEnumerable<string> OfTiers(string[] kinds, int first, string effect) =>
        Enumerable.Range(first, 5 - first).SelectMany(tier => kinds.Select(kind => $"{kind}_t{tier}_{effect}"));

    public static readonly Dictionary<string, PerkEffectType> All = new (string[] Keys, PerkEffectType Type)[]
    {
        (increases, PerkEffectType.PercentageIncrease),
        (decreases, PerkEffectType.PercentageDecrease),
        (flatIncreases, PerkEffectType.FlatIncrease),
        (switches, PerkEffectType.Enable),
        (["intelligence_report"], PerkEffectType.Other),
    }.SelectMany(group => group.Keys.Select(key => (key, group.Type))).ToDictionary();
}
