namespace Ostrevalde.Rules.Wire;

partial class GameConstants
{
    public static class Buff
    {
        public const string Shield = "shield", StarterRelocator = "starter_relocator", HuntStreak = "monster_attack_in_row";

        /// <summary>Signs of a lost battle, which everybody sees on the map.</summary>
        public const string BurningWall = "burning_wall", TownInSmoke = "town_in_smoke";
    }

    /// <summary>What technologies do.</summary>
    public static class Tech
    {
        /// <summary>A resource's id goes before it.</summary>
        public const string ProductionSuffix = "_production";

        public const string ConstructionSpeed = "construction_speed", VaultCapacity = "vault_capacity";
        public const string WallStrength = "wall_strength", WallDurability = "wall_durability", WallRepair = "wall_repair";
        public const string TroopTrainSpeed = "training_speed", TroopTrainCapacity = "barracks_expansion",
            TroopHealing = "troops_healing", TroopCapacity = "troop_capacity", TrapTrainSpeed = "trap_crafting";
        public const string MoreMarches = "bigger_army", MarchSpeed = "march_speed", GatheringSpeed = "gathering_speed",
            GatheringPriority = "gathering_priority", RallyPriority = "rally_priority", Scouting = "intelligence_report";
        public const string HuntSpeed = "monster_travel_speed", HuntAttacks = "aggressive_hunter",
            EnergySaver = "energy_saver", EnergyRecovery = "energy_recovery", EnergyLimit = "energy_limit";
    }
}
