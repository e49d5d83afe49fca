namespace Ostrevalde.Game.Store;

public enum QuestObjectiveType { BuildingConstructed, ResearchUnlocked, Statistic, GuildJoined, LocalStatistic,
    LevelReached, HeroesOwned, QuestsCompleted }

public enum QuestType { Main, Daily, Weekly }
