using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Town;

// Which figures the window of each type lists.
partial class BuildingGenericWindow
{
    /// <param name="Kind">None for troops and goods.</param>
    sealed record Figure(string TextId, string Icon, string Statistic, PerkEffectType? Kind = null)
    {
        public string Read(BuildingContent content)
        {
            var number = content.GetExtraStat(Statistic);
            // Nobody trains half a soldier.
            if (Statistic == BuildingStat.TroopTrainCapacity) number = MathF.Floor(number);
            return Kind?.Format(number) ?? $"{number:N0}";
        }
    }

    static readonly Dictionary<string, Figure[]> figures = new()
    {
        // It has the same room for each resource.
        [BuildingId.Vault] = [new("text_vault_room", "stat_Capacity", BuildingStat.CapacityPrefix + "food"),
            .. new[] { "food", "stone", "wood", "ore", "gold" }.Select(id =>
                new Figure("text_vault_storage_" + id, "icon_" + id, BuildingStat.VaultPrefix + id))],
        [BuildingId.TradingPost] =
        [
            new("text_supply_capacity", "stat_Capacity", BuildingStat.SupplyCapacity),
            new("text_tax_rebate", "stat_Capacity", BuildingStat.SupplyTax, PerkEffectType.Percentage),
            new("text_supply_travel_speed_bonus", "stat_Speed", BuildingStat.SupplySpeedBoost, PerkEffectType.Flat),
        ],
        [BuildingId.BattleHall] = [new("text_max_coalition_army", "stat_Capacity", BuildingStat.RallySize),
            Percent("text_coalition_attack_bonus", "stat_Attack", BuildingStat.RallyAttack)],
        [BuildingId.Academy] = [Percent("text_research_speed", "icon_research", BuildingStat.ResearchSpeed)],
        [BuildingId.Castle] = [new("text_max_army_size", "stat_Capacity", BuildingStat.ArmySize),
            new("text_guild_help", "icon_help", BuildingStat.HelpForBuildings, PerkEffectType.Flat)],
        [BuildingId.Embassy] = [new("text_max_reinforcements", "stat_Capacity", BuildingStat.AlliedArmySize),
            Percent("text_allied_travel_speed_bonus", "stat_Speed", BuildingStat.AlliedSpeed)],
        [BuildingId.Wall] =
        [
            new("text_unit_stat_health", "stat_Health", BuildingStat.WallHealth, PerkEffectType.Flat),
            Percent("text_defense_bonus", "stat_Defense", BuildingStat.WallDefense),
            new("text_max_traps", "stat_Build_Traps", BuildingStat.TrapCapacity),
            Percent("text_trap_attack_bonus", "stat_Attack", "increase_trap_atk"),
        ],
        [BuildingId.Barracks] = [new("text_troop_capacity", "stat_Capacity", BuildingStat.TroopTrainCapacity),
            Percent("text_troop_defense_bonus", "stat_Defense", "defense_bonus")],
        [BuildingId.GoldMine] = [Percent("text_troop_training_speed_bonus", "stat_Speed", BuildingStat.TroopTrainSpeed),
            Percent("text_troop_attack_bonus", "stat_Attack", "bonus_army_atk")],
        [BuildingId.Infirmary] = [new("text_infirmary_capacity", "stat_Health", BuildingStat.InfirmaryCapacity),
            Percent("text_troop_health_bonus", "stat_Health", "army_max_hp")],
        [BuildingId.Watchtower] = [],
    };

    /// <summary>What gives no resource and has no list here shows all its statistics.</summary>
    static IEnumerable<Figure> GetFigures(BuildingContent building) => figures.GetValueOrDefault(building.buildingId)
        ?? building.extraStats.Where(_ => building.affectedResourceIds.Length == 0)
            .Select(stat => new Figure("text_building_function_" + stat.name, "stat_Level", stat.name));

    static Figure Percent(string textId, string icon, string statistic) =>
        new(textId, icon, statistic, PerkEffectType.PercentageIncrease);

    protected override IEnumerable<StatDisplayData> PrepareStats()
    {
        yield return Compare("text_level", "stat_Level", content => $"{content.buildingLevel}");
        yield return Compare("text_unit_stat_might", "stat_Might", content => $"{content.might:N0}");
        foreach (var stat in baseBuilding.affectedResourceIds.SelectMany(ResourceStats)) yield return stat;
        foreach (var figure in GetFigures(baseBuilding)) yield return Show(figure);
        if (baseBuilding.buildingId == BuildingId.Wall)
            yield return new("text_trap_your", "stat_Capacity_Traps",
                $"{UnitManager.Instance.GetTotalUnitQuantity(UnitType.Trap):N0}");
        if (baseBuilding.buildingId == BuildingId.Barracks)
            yield return new("text_troop_your", "stat_Capacity",
                $"{UnitManager.Instance.GetTotalUnitQuantity(UnitType.Troop):N0}");
    }

    IEnumerable<StatDisplayData> ResourceStats(string id)
    {
        yield return Show(
            new(LocalizationHandler.GetResourceHourlyProduction(id), "icon_" + id, BuildingStat.ProductionPrefix + id));
        yield return Show(
            new(LocalizationHandler.GetResourceCapacity(id), "icon_" + id, BuildingStat.CapacityPrefix + id));
        if (GameResourceManager.Instance.GetUpkeep(id) is not 0 and var upkeep)
            yield return new(LocalizationHandler.GetResourceUpkeep(id), "icon_" + id, $"{upkeep:N0}");
    }

    StatDisplayData Show(Figure figure) => Compare(figure.TextId, figure.Icon, figure.Read);

    StatDisplayData Compare(string textId, string icon, Func<BuildingContent, string> value) =>
        new(textId, icon, summary!.currentContent is { } now ? value(now) : "0",
            summary.targetContent is { } then ? value(then) : "0");
}
