/*
 * Builds text ids by joining a fixed prefix to a game id or an enumeration's name, and looks the
 * texts up through LocalizationManager. The methods come in layers: those that return an id do no
 * lookup, those that return a text pass such an id to Text, and those that take a label hand it
 * the id together with the arguments. Numbers become strings through Number, so they don't depend
 * on the culture of the device. The class keeps no state that changes, only two fixed lookup
 * tables. Prefixes and enumeration names are part of the keys, so renaming a member of such an
 * enumeration changes which text is found.
 */
using System.Globalization;

namespace Ostrevalde.Game.Content;

/// <summary>How the game's own ids and enumerations become text ids.</summary>
public static class LocalizationHandler
{
    /// <summary>
    /// The local statistics whose description is looked up. For one that isn't listed,
    /// GetLocalStatisticObjectiveDescription returns the bare id, so a new statistic needs an entry
    /// here as well as a text.
    /// </summary>
    static readonly HashSet<string> localStatistics =
    [
        "resource_item", "hard_shop", "speedup_item", "building", "rally", "attack", "arena_victory", "monster_energy", "research", "arena", "chat_message",
        "guild_shop", "training", "healing", "supply", "purchase", "daily_complete", "campaign", "traps_building", "scout", "send_help", "monster_kill",
        "guild_gifts", "combat_item", "gather", "lvl_up",
    ];

    /// <summary>
    /// The keys are upper case and compared exactly: "DE" is found, "de" is not.
    /// </summary>
    static readonly Dictionary<string, string> languages = new()
    {
        ["EN"] = "English", ["DE"] = "Deutsch", ["FR"] = "Français", ["ES"] = "Español", ["IT"] = "Italiano", ["NL"] = "Nederlands", ["PL"] = "Polski", ["TR"] = "Türkçe",
        ["JA"] = "Japanese", ["KO"] = "Korean", ["ZH"] = "Chinese", ["TH"] = "Thai", ["VI"] = "Vietnamese", ["AR"] = "Arabic", ["HE"] = "Hebrew", ["RU"] = "Russian",
    };

    // Ids of texts.
    public static string GetBuildingNameId(string? buildingId) => "text_building_name_" + buildingId;
    /// <summary>
    /// A null id counts as empty in the joining, so null gives "text_title_" and no exception. The
    /// same holds for the other methods here that only add a prefix.
    /// </summary>
    public static string GetResearchNameId(string? researchId) => "text_title_" + researchId;
    public static string GetResearchCategoryId(string? categoryName) => "text_rsrch_cat_" + categoryName;
    public static string GetResourceHourlyProduction(string? resourceId) => "text_production_hourly_" + resourceId;
    public static string GetResourceCapacity(string? resourceId) => "text_capacity_" + resourceId;
    public static string GetResourceUpkeep(string? resourceId) => "text_upkeep_" + resourceId;
    public static string GetItemNameId(string? itemId) => "label_" + itemId;
    public static string GetItemDescriptionId(string? itemId) => "desc_" + itemId;
    public static string GetUnitNameId(string? id) => "text_unit_" + id;
    /// <summary>
    /// Heroes, their skills and items share the prefixes "label_" and "desc_", so an id used for
    /// two of them would lead to one and the same text.
    /// </summary>
    public static string GetHeroNameId(string? heroId) => "label_" + heroId;
    public static string GetHeroDescId(string? heroId) => "desc_" + heroId;
    public static string GetHeroSkillNameId(string? skillId) => "label_" + skillId;
    public static string GetHeroSkillDescId(string? skillId) => "desc_" + skillId;
    public static string GetHeroGradeId(string? grade) => "text_grade_" + grade;
    public static string GetResourceLocationNameId(string? id) => "text_name_" + id;

    /// <summary>
    /// The town borrows the name of its castle, "text_building_name_castle", and the five resource
    /// tiles have names of their own. Any other id, null included, counts as a camp.
    /// </summary>
    public static string GetMapLocationNameId(string? id) => id switch
    {
        "town" => GetBuildingNameId("castle"),
        "maptile_food" or "maptile_wood" or "maptile_stone" or "maptile_ore" or "maptile_gold" => GetResourceLocationNameId(id),
        _ => "text_name_camp",
    };

    public static string GetUnitStat(UnitStat type) => "text_unit_stat_" + type.ToString().ToLowerInvariant();
    public static string GetInboxCategory(InboxMessageCategory category) => "text_inbox_category_" + category.ToString().ToLowerInvariant();
    /// <summary>
    /// Keeps the capitals of the member's name, unlike the two methods above: Gather gives
    /// "text_expedition_task_Gather".
    /// </summary>
    public static string GetExpeditionTaskId(ExpeditionTask task) => "text_expedition_task_" + task;

    /// <summary>
    /// The task matters only while the expedition occupies its target. A Gather expedition that is
    /// still travelling gets "text_expd_travelling", and one that occupies gets
    /// "text_expd_waiting_gather". What matches no case falls to the general waiting text.
    /// </summary>
    public static string GetExpeditionStatusId(ExpeditionStatus status, ExpeditionTask task) => (status, task) switch
    {
        (ExpeditionStatus.Travelling, _) => "text_expd_travelling",
        (ExpeditionStatus.Returning, _) => "text_expd_returning",
        (ExpeditionStatus.Occupying, ExpeditionTask.LeadRally) => "text_expd_waiting_rally",
        (ExpeditionStatus.Occupying, ExpeditionTask.Gather) => "text_expd_waiting_gather",
        _ => "text_expd_waiting",
    };

    /// <summary>
    /// Archers use the word "ranged" in their id, so the id can't be derived from the member's
    /// name. A type without a case returns its plain name, which has no text prefix.
    /// </summary>
    public static string GetUnitSubTypeId(UnitSubType unitSubType) => unitSubType switch
    {
        UnitSubType.Infantry => "text_unit_st_infantry",
        UnitSubType.Archer => "text_unit_st_ranged",
        UnitSubType.Cavalry => "text_unit_st_cavalry",
        UnitSubType.Siege => "text_unit_st_siege",
        _ => unitSubType.ToString(),
    };

    /// <summary>
    /// Infantry has no case of its own: it takes the default, as does any type not named here.
    /// </summary>
    public static string GetHeroUnitSupportId(UnitSubType unitType) => unitType switch
    {
        UnitSubType.Archer => "text_hero_support_rng",
        UnitSubType.Cavalry => "text_hero_support_cav",
        UnitSubType.Siege => "text_hero_support_sge",
        _ => "text_hero_support_inf",
    };

    /// <summary>
    /// Depends on the order in which the categories are declared. Those up to and including Chest
    /// need a text under their lower-case name, and those after it share "text_none". Moving a
    /// member across Chest changes its text.
    /// </summary>
    public static string GetItemCategoryId(ItemCategory itemCategory) =>
        itemCategory <= ItemCategory.Chest ? "text_" + itemCategory.ToString().ToLowerInvariant() : "text_none";

    /// <summary>
    /// A rarity outside the range from Common to Legendary gives an empty string, not an id, so a
    /// caller has to expect that before looking it up.
    /// </summary>
    public static string GetRarityId(GuildGiftRarity rarity) =>
        rarity is >= GuildGiftRarity.Common and <= GuildGiftRarity.Legendary ? "text_grade_" + rarity.ToString().ToLowerInvariant() : "";

    // Texts.
    public static string GetBuildingNameString(string? id) => Text(GetBuildingNameId(id));
    public static string GetResearchNameString(string? id) => Text(GetResearchNameId(id));
    public static string GetItemName(string? itemId) => Text(GetItemNameId(itemId));
    public static string GetItemDescription(string? itemId) => Text(GetItemDescriptionId(itemId));
    public static string GetUnitNameString(string? id) => Text(GetUnitNameId(id));
    public static string GetHeroName(string? heroId) => Text(GetHeroNameId(heroId));
    public static string GetHeroSkillName(string? skillId) => Text(GetHeroSkillNameId(skillId));
    public static string GetHeroSkillDesc(string? skillId) => Text(GetHeroSkillDescId(skillId));
    public static string GetResourceLocationName(string? id) => Text(GetResourceLocationNameId(id));
    public static string GetMapLocationName(string? id) => Text(GetMapLocationNameId(id));
    /// <summary>
    /// Uses the same prefix as the resource locations, so monsters and locations share one set of
    /// ids.
    /// </summary>
    public static string GetMonsterName(string? id) => Text("text_name_" + id);

    /// <summary>How long the player has to wait before he can join a guild.</summary>
    public static string GetGuildCooldownError(DateTime? cooldownTime) =>
        Text("text_guild_join_cooldown", FormatHelper.FormatTimeSecondless(cooldownTime is { } end ? DateTimeUtils.GetSecondsBetweenDates(GameTime.UtcNow, end) : 10));

    /// <summary>
    /// A null id is looked up as an empty string, because a dictionary refuses a null key. What
    /// isn't found is shown as "None".
    /// </summary>
    public static string GetLanguageName(string? id) => languages.GetValueOrDefault(id ?? "", "None");

    /// <summary>
    /// Makes the name from the id without a lookup, so it is the same in each language: "elf"
    /// becomes "Elf". Null or an unknown race gives an empty string, and the check also ensures
    /// there is a first letter to raise.
    /// </summary>
    public static string GetRaceName(string? raceId) =>
        raceId is "human" or "elf" or "orc" or "dwarf" or "undead" ? char.ToUpperInvariant(raceId[0]) + raceId[1..] : "";

    // Labels.
    public static void SetBuildingNameId(LocalizedLabel label, string id) => label.Refresh(GetBuildingNameId(id));
    public static void SetUnitNameId(LocalizedLabel label, string id) => label.Refresh(GetUnitNameId(id));
    public static void SetBuildingDescription(LocalizedLabel label, string buildingId) => label.Refresh("text_desc_" + buildingId);
    public static void SetLootName(LocalizedLabel label, string id) => label.Refresh("text_loot_" + id);
    public static void SetOperationIdle(LocalizedLabel label, OperationDisplay.Type type) => label.Refresh("text_operation_idle_" + type);
    public static void SetOperationDescription(LocalizedLabel label, BuildingOperationType type) => label.Refresh("text_operation_desc_" + type);
    public static void SetTimeSkipTarget(LocalizedLabel label, TimeSkipTarget type) => label.Refresh("text_timeskip_" + type);
    public static void SetDoubleAmount(LocalizedLabel label, int a, int b) => label.Refresh("dynamic_double", Number(a), Number(b));
    public static void SetSpeedupTitle(LocalizedLabel label, string timeValue) => label.Refresh("text_timeskip_title_item", timeValue);
    public static void SetSpeedupDesc(LocalizedLabel label, string timeValue) => label.Refresh("text_timeskip_desc_item", timeValue);

    /// <summary>
    /// Every type other than Troop gets the title for traps.
    /// </summary>
    public static void SetUnitTrainTile(LocalizedLabel label, UnitType type, string id) =>
        label.Refresh(type == UnitType.Troop ? "text_troop_train_title" : "text_trap_train_title", GetUnitNameString(id));

    /// <summary>
    /// Only Construction reads the target as a building; every other kind of help reads it as
    /// research. The name comes first in the arguments and the level second, and the text's
    /// placeholders must follow that order.
    /// </summary>
    public static void SetHelpDescription(LocalizedLabel label, GuildHelpRequest.HelpType helpType, string targetId, int level) =>
        label.Refresh("text_help_" + helpType, helpType == GuildHelpRequest.HelpType.Construction ? GetBuildingNameString(targetId) : GetResearchNameString(targetId), Number(level));

    public static void SetTimeSkipOperation(LocalizedLabel label, BuildingOperationType opType, string buildingId, int level) =>
        label.Refresh("text_timeskip_window_desc_" + opType, GetBuildingNameString(buildingId), Number(level));

    /// <summary>
    /// The id holds both enumeration names, so each pair of operation and unit type needs its own
    /// text. The amount comes before the unit's name here, while the overload for buildings puts
    /// the name first.
    /// </summary>
    public static void SetTimeSkipOperation(LocalizedLabel label, UnitOperationType opType, UnitType unitType, int quantity, string unitId) =>
        label.Refresh($"text_timeskip_window_desc_{opType}_{unitType}", Number(quantity), GetUnitNameString(unitId));

    /// <summary>
    /// For an operation without one particular unit. It builds the same id as the overload above
    /// but passes the amount alone.
    /// </summary>
    public static void SetTimeSkipOperation(LocalizedLabel label, UnitOperationType opType, UnitType unitType, int quantity) =>
        label.Refresh($"text_timeskip_window_desc_{opType}_{unitType}", Number(quantity));

    public static void SetTimeSkipOperation(LocalizedLabel label, string researchId, int level) =>
        label.Refresh("text_timeskip_desc_research", GetResearchNameString(researchId), Number(level));

    // Composed texts.
    public static string GetFormattedPlayerName(string name, string? guildTag) => GameFormatHelper.FormatPlayerName(name, guildTag);

    /// <summary>
    /// The limit counts the whole formatted name, guild tag included, and the three dots as well.
    /// With a limit of 12, a name of 15 characters keeps its first 9 and gets "...", which makes
    /// 12. The limit must be at least 3, because a longer name would otherwise be cut at a negative
    /// position, which throws.
    /// </summary>
    public static string GetShortFormattedPlayerName(string name, string? guildTag, int maxLength)
    {
        var full = GetFormattedPlayerName(name, guildTag);
        return full.Length <= maxLength ? full : full[..(maxLength - 3)] + "...";
    }

    public static string GetFormattedMapPoint(KingdomMapPoint mapPoint) =>
        Text("text_coords_full", Number(mapPoint.kingdomId), Number(mapPoint.coords.x), Number(mapPoint.coords.y));

    /// <summary>A statistic without a text of its own has one for each value.</summary>
    public static string GetBuildingSpecialStat(string statName, float statValue)
    {
        // The value may become part of an id, so it is written with the invariant culture: 0.5
        // gives "0.5" and never "0,5".
        var (id, value) = ("text_building_function_" + statName, statValue.ToString(CultureInfo.InvariantCulture));
        // If the statistic has a text, the value is its argument. Otherwise the value picks the
        // text: a statistic "x" with the value 2 looks up "text_building_function_x_2".
        return LocalizationManager.Has(id) ? Text(id, value) : Text($"{id}_{value}");
    }

    /// <summary>
    /// The count is an amount for some objectives and a level for others, and Statistic,
    /// LocalStatistic and GuildJoined don't use it. A building with count 1 is to be constructed,
    /// with any other count upgraded. For heroes, a target of null, "" or "0" means that no rank is
    /// asked for. A type without a case shows its own name.
    /// </summary>
    public static string GetQuestObjectiveDescription(QuestObjectiveType objectiveType, string? objectiveTarget, int objectiveCount) => objectiveType switch
    {
        QuestObjectiveType.BuildingConstructed =>
            Text(objectiveCount == 1 ? "text_qobj_construct_building" : "text_qobj_upgrade_building", GetBuildingNameString(objectiveTarget), Number(objectiveCount)),
        QuestObjectiveType.ResearchUnlocked => Text("text_qobj_research_tech", GetResearchNameString(objectiveTarget), Number(objectiveCount)),
        QuestObjectiveType.Statistic => GetStatisticObjectiveDescription(objectiveTarget) ?? "",
        QuestObjectiveType.GuildJoined => Text("text_qobj_join_guild"),
        QuestObjectiveType.LocalStatistic => GetLocalStatisticObjectiveDescription(objectiveTarget),
        QuestObjectiveType.LevelReached => Text("text_qobj_player_level", Number(objectiveCount)),
        QuestObjectiveType.HeroesOwned =>
            Text(objectiveTarget is null or "" or "0" ? "text_qobj_hero_owned" : "text_qobj_hero_owned_rank", Number(objectiveCount), objectiveTarget ?? ""),
        QuestObjectiveType.QuestsCompleted => Text("text_qobj_quests_done", Number(objectiveCount)),
        _ => objectiveType.ToString(),
    };

    /// <summary>A statistic's name, for some with "|" and what it counts.</summary>
    public static string? GetStatisticObjectiveDescription(string? statObjective)
    {
        // Split returns at least one part even for an empty string, so parts[0] exists also when
        // the objective is null. "wonBattles|attack" gives the name "wonBattles" and the argument
        // "attack"; without a "|" the argument is null.
        var parts = (statObjective ?? "").Split('|');
        var argument = parts.Length > 1 ? parts[1] : null;
        // An unknown name gives null, so that a caller can tell it from a text; the quest
        // description turns it into an empty string. For won battles, everything but "attack"
        // counts as defence, a missing argument too.
        return parts[0] switch
        {
            "trainedUnits" => Text(UnitManager.Instance.GetUnitType(argument ?? "") == UnitType.Troop ? "text_qobj_train_troops" : "text_qobj_build_traps", GetUnitNameString(argument)),
            "wonBattles" => Text(argument == "attack" ? "text_qobj_win_attack" : "text_qobj_win_defense"),
            "performedScouts" => Text("text_qobj_performed_scouts"),
            "defeatedMonsters" => Text("text_qobj_defeat_monsters", argument ?? ""),
            "performedGuildHelps" => Text("text_qobj_help_guild"),
            "gatheredResources" => Text("text_qobj_gather_specific", GetItemName(argument)),
            _ => null,
        };
    }

    public static string GetLocalStatisticObjectiveDescription(string? statObjective) =>
        localStatistics.Contains(statObjective ?? "") ? Text("text_qobj_" + statObjective) : "text_qobj_" + statObjective;

    /// <summary>
    /// Without arguments it calls the overload that takes the id alone.
    /// </summary>
    static string Text(string id, params string[] args) => args.Length == 0 ? LocalizationManager.GetText(id) : LocalizationManager.GetText(id, args);
    /// <summary>
    /// Plain digits without grouping: 12000 stays "12000" in each language.
    /// </summary>
    static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}
