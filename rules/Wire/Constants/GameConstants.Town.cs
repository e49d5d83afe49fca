namespace Ostrevalde.Rules.Wire;

partial class GameConstants
{
    public static class Building
    {
        public const string Castle = "castle", Wall = "wall", Watchtower = "watchtower", Vault = "vault";
        public const string Farm = "farm", LoggingCamp = "logging_camp", Quarry = "quarry", Mines = "mines",
            GoldMine = "gold_mine";
        public const string Barracks = "barracks", Infirmary = "infirmary", Academy = "academy";
        public const string Embassy = "embassy", TradingPost = "trading_post", BattleHall = "battle_hall";
    }

    /// <summary>What buildings do for their town.</summary>
    public static class BuildingStat
    {
        /// <summary>A resource's id follows.</summary>
        public const string ProductionPrefix = "res_prod_", CapacityPrefix = "res_cap_", VaultPrefix = "max_storage_";

        public const string WallHealth = "wall_max_hp", WallRepair = "wall_hp_regen", WallDefense = "wall_def";
        public const string TroopTrainCapacity = "troops_train_capacity", TroopTrainSpeed = "bonus_training_speed",
            TrapCapacity = "traps_capacity", InfirmaryCapacity = "infirmary_capacity", ResearchSpeed = "research_speed",
            StationSlots = "stationed_heroes";
        public const string ArmySize = "army_size", ArmyLimit = "army_limit", AlliedArmySize = "max_allied_army_size",
            AlliedSpeed = "allied_troops_travel_speed", RallySize = "max_coalition_Army_Size",
            RallyAttack = "increases_coalition_army_atk";
        public const string SupplyCapacity = "supply_capacity", SupplyTax = "supply_tax",
            SupplySpeed = "supply_travel_speed", SupplySpeedBoost = "supply_travel_speed_boost";
        public const string HelpForBuildings = "guild_help_buildings", HelpForResearch = "guild_help_research";

        /// <summary>How much the watchtower makes out, from 0 to 11.</summary>
        public const string WatchtowerLevel = "watchtower_functions";

        /// <summary>From the first on it tells when an attack arrives; at the last its warning leads to a shield.</summary>
        public const int WatchtowerTellsTime = 3, WatchtowerFortifies = 11;
    }
}
