using Ostrevalde.Game.Troops;
using Ostrevalde.Rules;

namespace Ostrevalde.Game.Quests;

/// <summary>What quests ask for, in words.</summary>
public static class QuestTexts
{
    extension(LocalizationHandler)
    {
        public static string GetQuestObjectiveDescription(QuestObjectiveType objectiveType, string? objectiveTarget,
            int objectiveCount) => objectiveType switch
            {
                QuestObjectiveType.BuildingConstructed =>
                    LocalizationManager.GetText(
                        objectiveCount == 1 ? "text_qobj_construct_building" : "text_qobj_upgrade_building",
                        LocalizationHandler.GetBuildingNameString(objectiveTarget), $"{objectiveCount}"),
                QuestObjectiveType.ResearchUnlocked =>
                    LocalizationManager.GetText("text_qobj_research_tech",
                        LocalizationHandler.GetResearchNameString(objectiveTarget), $"{objectiveCount}"),
                QuestObjectiveType.Statistic => GetStatisticObjectiveDescription(objectiveTarget) ?? "",
                QuestObjectiveType.GuildJoined => LocalizationManager.GetText("text_qobj_join_guild"),
                QuestObjectiveType.LocalStatistic => GetLocalStatisticObjectiveDescription(objectiveTarget),
                QuestObjectiveType.LevelReached =>
                    LocalizationManager.GetText("text_qobj_player_level", $"{objectiveCount}"),
                QuestObjectiveType.HeroesOwned =>
                    LocalizationManager.GetText(objectiveTarget is null or "" or "0"
                        ? "text_qobj_hero_owned" : "text_qobj_hero_owned_rank", $"{objectiveCount}", objectiveTarget ?? ""),
                QuestObjectiveType.QuestsCompleted =>
                    LocalizationManager.GetText("text_qobj_quests_done", $"{objectiveCount}"),
                _ => objectiveType.ToString(),
            };

        /// <summary>A statistic's name, for some with "|" and what it counts.</summary>
        public static string? GetStatisticObjectiveDescription(string? statObjective)
        {
            var parts = (statObjective ?? "").Split('|');
            var argument = parts.Length > 1 ? parts[1] : null;
            return parts[0] switch
            {
                "trainedUnits" =>
                    LocalizationManager.GetText(UnitManager.Instance.GetUnitType(argument ?? "") == UnitType.Troop
                        ? "text_qobj_train_troops" : "text_qobj_build_traps",
                        LocalizationHandler.GetUnitNameString(argument)),
                "wonBattles" =>
                    LocalizationManager.GetText(
                        argument == "attack" ? "text_qobj_win_attack" : "text_qobj_win_defense"),
                "performedScouts" => LocalizationManager.GetText("text_qobj_performed_scouts"),
                "defeatedMonsters" => LocalizationManager.GetText("text_qobj_defeat_monsters", argument ?? ""),
                "performedGuildHelps" => LocalizationManager.GetText("text_qobj_help_guild"),
                "gatheredResources" =>
                    LocalizationManager.GetText("text_qobj_gather_specific", LocalizationHandler.GetItemName(argument)),
                _ => null,
            };
        }

        public static string GetLocalStatisticObjectiveDescription(string? statObjective) =>
            RecurringGoals.Has(statObjective)
                ? LocalizationManager.GetText("text_qobj_" + statObjective) : "text_qobj_" + statObjective;
    }
}
