namespace Ostrevalde.Rules.Wire;

partial class GameConstants
{
    /// <summary>What the leading hero does for the whole town, in percent.</summary>
    public static class HeroSkill
    {
        public const string ConstructionSpeed = "battle_skill_constr_speed", ResearchSpeed = "battle_skill_rsrch_speed";
        public const string TroopTrainSpeed = "battle_skill_training_speed",
            TroopTrainCapacity = "battle_skill_training_capacity", TrapTrainSpeed = "battle_skill_building_speed";
        public const string ResourceProduction = "battle_skill_resource_prod", FoodProduction = "battle_skill_food_prod",
            WoodProduction = "battle_skill_wood_prod", StoneProduction = "battle_skill_stone_prod",
            OreProduction = "battle_skill_ore_prod", GoldProduction = "battle_skill_gold_prod";
        public const string HarvestingSpeed = "battle_skill_harvesting_speed";
        public const string MonsterEnergyRegen = "battle_skill_energy_regen", MonsterEnergyMax = "battle_skill_energy_max",
            CampaignStaminaRegen = "battle_skill_stamina_regen", CampaignStaminaMax = "battle_skill_stamina_max";
        public const string Tactic = "battle_skill_tactic", WallDef = "battle_skill_wall_def";
    }
}
