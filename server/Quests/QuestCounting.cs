using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Quests;

/// <summary>What counts for quests.</summary>
static class QuestCounting
{
    /// <summary>Whatever a player is counted for also counts for the quests of his day and his week.</summary>
    public static void CountForQuests(this Player player, Step step, string statistic, long amount)
    {
        if (player.LivesHere) return;
        Count(player.Quests.Daily, QuestType.Daily, Topics.DailyStatChange);
        Count(player.Quests.Weekly, QuestType.Weekly, Topics.WeeklyStatChange);

        void Count(Round round, QuestType type, Topic<QuestProgressMessage> topic)
        {
            foreach (var quest in QuestTables.Quests.Where(quest => quest.questType == type))
            {
                if (!Statistics.CountsFor(quest.objectiveTarget!, statistic)) continue;
                round.Counts[quest.id] = int.CreateSaturating(round.Counts.GetValueOrDefault(quest.id) + amount);
                step.PushTo(player.Id, topic, new(quest.id, amount));
            }
        }
    }

    /// <summary>How much of a main quest's goal is reached. The client counts the same from what it knows.</summary>
    public static long Reached(this Player player, QuestContent quest) => quest.objectiveType switch
    {
        QuestObjectiveType.BuildingConstructed => player.Town.HighestLevel(quest.objectiveTarget!),
        QuestObjectiveType.ResearchUnlocked => player.Research.LevelOf(quest.objectiveTarget!),
        QuestObjectiveType.Statistic => player.Profile.Statistics.GetValueOrDefault(quest.objectiveTarget!),
        QuestObjectiveType.GuildJoined => player.Guild == "" ? 0 : 1,
        QuestObjectiveType.LevelReached => player.Profile.Level,
        QuestObjectiveType.HeroesOwned =>
            player.Heroes.Heroes.Count(hero => !hero.IsAwaited && hero.Rank >= int.Parse(quest.objectiveTarget!)),
        QuestObjectiveType.QuestsCompleted =>
            player.Quests.Claimed.Sum(claimed => QuestTables.Find(claimed.Key)?.ClampTier(claimed.Value) ?? 0),
        _ => 0,
    };
}
