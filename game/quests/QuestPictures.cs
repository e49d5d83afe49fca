using Ostrevalde.Game.Town;
using Ostrevalde.Game.Troops;
using Ostrevalde.Rules;

namespace Ostrevalde.Game.Quests;

/// <summary>What a quest is about, as a picture.</summary>
static class QuestPictures
{
    static ResourceHandler Pictures => ResourceHandler.Instance;

    public static Sprite? Of(QuestContent quest) => quest.objectiveType switch
    {
        QuestObjectiveType.BuildingConstructed => Pictures.GetOwnBuildingSprite(quest.objectiveTarget ?? ""),
        QuestObjectiveType.ResearchUnlocked => Pictures.GetSprite(quest.objectiveTarget),
        QuestObjectiveType.Statistic => OfStatistic((quest.objectiveTarget ?? "").Split('|')),
        QuestObjectiveType.GuildJoined => Pictures.GetSprite("guild"),
        QuestObjectiveType.LevelReached => Pictures.GetSprite("icon_xp"),
        QuestObjectiveType.HeroesOwned => Pictures.GetSprite("heroes"),
        _ => Pictures.GetSprite("quests"),
    };

    static Sprite? OfStatistic(string[] statistic) => statistic switch
    {
        ["trainedUnits", var unit] => Pictures.GetUnitIcon(UnitManager.Instance.GetUnitContent(unit)),
        ["gatheredResources", var resource] => Pictures.GetResourceIcon(resource),
        ["wonBattles", "defense"] => Pictures.GetSprite("defence"),
        ["wonBattles", _] => Pictures.GetSprite("attack"),
        ["performedScouts"] => Pictures.GetSprite("exp_scout"),
        ["defeatedMonsters", _] => Pictures.GetSprite("monster"),
        ["performedGuildHelps"] => Pictures.GetSprite("help"),
        _ => Pictures.GetSprite("quests"),
    };
}
