using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Game.Store;

/// <summary>All quests.</summary>
public sealed class QuestContentHandler : ContentPartHandler
{
    public const string MainBuildingTableName = "quest_building", MainResearchTableName = "quest_research",
        MainMilitaryTableName = "quest_military",
        MainGuildTableName = "quest_guild", MainOtherTableName = "quest_other", DailyTableName = "quest_daily",
            WeeklyTableName = "quest_weekly",
        DailyRewardsTableName = "quest_daily_prize", WeeklyRewardsTableName = "quest_weekly_prize";

    const string Unknown = "invalid_target";

    public readonly List<QuestContent> mainQuests = [], dailyQuests = [], weeklyQuests = [];
    public QuestPointRewardContent[] dailyRewards = [], weeklyRewards = [];

    public override void PrepareContent()
    {
        mainQuests.Clear();
        dailyQuests.Clear();
        weeklyQuests.Clear();
        _ = LoadQuestContent<BuildingQuestData>(MainBuildingTableName, mainQuests, "building",
                row => (QuestObjectiveType.BuildingConstructed, row.building_type), row => row.building_lvl)
            && LoadQuestContent<ResearchQuestData>(MainResearchTableName, mainQuests, "research",
                row => (QuestObjectiveType.ResearchUnlocked, row.technology_id), row => row.technology_lvl)
            && LoadQuestContent<MilitaryQuestData>(MainMilitaryTableName, mainQuests, "military",
                row => (QuestObjectiveType.Statistic, GetTarget(row)), GetCount)
            && LoadQuestContent<GuildQuestData>(MainGuildTableName, mainQuests, "guild", GetObjective, GetCount)
            && LoadQuestContent<OtherQuestData>(MainOtherTableName, mainQuests, "other", GetObjective, GetCount)
            && LoadRecurring(DailyTableName, dailyQuests, "daily", QuestType.Daily)
            && LoadRecurring(WeeklyTableName, weeklyQuests, "weekly", QuestType.Weekly)
            && LoadPointRewards(DailyRewardsTableName, rewards => dailyRewards = rewards)
            && LoadPointRewards(WeeklyRewardsTableName, rewards => weeklyRewards = rewards);
    }

    /// <summary>The rows of one id are the tiers of one quest, whose objective stands in the first row.</summary>
    bool LoadQuestContent<T>(string tableName, List<QuestContent> quests, string category, Func<T,
        (QuestObjectiveType Type, string? Target)> getObjective,
        Func<T, int> getCount, QuestType type = QuestType.Main, Func<T, int>? getPoints = null) where T : QuestData, new() =>
        Load<T>(tableName, rows =>
            quests.AddRange(rows.GroupBy(row => row.id).Where(quest => !string.IsNullOrEmpty(quest.Key)).Select(quest =>
            {
                var objective = getObjective(quest.First());
                return new QuestContent
                {
                    id = quest.Key,
                    questType = type,
                    category = category,
                    objectiveType = objective.Type,
                    objectiveTarget = objective.Target,
                    tiers = [.. quest.Select(row => CreateTier(row, getCount(row), getPoints?.Invoke(row) ?? 0))],
                };
            })));

    bool LoadRecurring(string tableName, List<QuestContent> quests, string category, QuestType type) =>
        LoadQuestContent<RecurringQuestData>(
            tableName, quests, category, row => (QuestObjectiveType.LocalStatistic, row.requirement), row =>
                row.amount, type, row => row.points);

    static QuestContent.Tier CreateTier(QuestData row, int count, int points) => new()
    {
        objectiveCount = count,
        rewards = GetItemRewards(row),
        rewardPoints = points,
        might = (int)row.reward_might,
        totalMight = (int)row.total_might,
        exp = (int)row.reward_exp,
        sortOrder = row.order,
    };

    static ItemStack[] GetItemRewards(QuestData row)
    {
        var resources = new[]
        {
            ("food", row.reward_food), ("stone", row.reward_stone), ("wood", row.reward_wood), ("ore", row.reward_ore),
                ("gold", row.reward_gold),
        };
        return
        [
            .. resources.Where(resource => resource.Item2 > 0)
            .Select(resource => new ItemStack(resource.Item1, (long)resource.Item2)),
            .. row.reward_item_id.Select(item => new ItemStack(item, 1)),
        ];
    }

    static string GetTarget(MilitaryQuestData row) => row switch
    {
        { military_amount: > 0 } => "trainedUnits|" + row.military_id,
        { attack_victory: > 0 } => "wonBattles|attack",
        { defense_victory: > 0 } => "wonBattles|defense",
        { scout_amount: > 0 } => "performedScouts",
        _ => Unknown,
    };

    static int GetCount(MilitaryQuestData row) =>
        FirstAboveZero(row.military_amount, row.attack_victory, row.defense_victory, row.scout_amount);

    static (QuestObjectiveType, string?) GetObjective(GuildQuestData row) => row switch
    {
        { monster_amount: > 0 } => (QuestObjectiveType.Statistic, "defeatedMonsters|" + row.monster_lvl),
        { guild_member: true } => (QuestObjectiveType.GuildJoined, null),
        { help_amount: > 0 } => (QuestObjectiveType.Statistic, "performedGuildHelps"),
        _ => (QuestObjectiveType.Statistic, Unknown),
    };

    static int GetCount(GuildQuestData row) => FirstAboveZero(row.monster_amount, row.guild_member ? 1 : 0, row.help_amount);

    static (QuestObjectiveType, string?) GetObjective(OtherQuestData row) => row switch
    {
        { player_level: > 0 } => (QuestObjectiveType.LevelReached, null),
        { heroes_amount: > 0 } => (QuestObjectiveType.HeroesOwned, row.heroes_rank.ToString()),
        _ when GathersResource(row) => (QuestObjectiveType.Statistic, "gatheredResources|" + row.resource_id),
        { quest_amount: > 0 } => (QuestObjectiveType.QuestsCompleted, null),
        _ => (QuestObjectiveType.BuildingConstructed, Unknown),
    };

    static int GetCount(OtherQuestData row) =>
        FirstAboveZero(row.player_level, row.heroes_amount, GathersResource(row) ? row.resource_amount : 0,
            row.quest_amount);

    static bool GathersResource(OtherQuestData row) => !string.IsNullOrEmpty(row.resource_id) && row.resource_amount > 0;

    static int FirstAboveZero(params ReadOnlySpan<int> amounts)
    {
        foreach (var amount in amounts)
            if (amount > 0) return amount;
        return 0;
    }

    bool LoadPointRewards(string tableName, Action<QuestPointRewardContent[]> set) =>
        Load<PointRewardData>(tableName, rows => set([.. rows.Select(row =>
            new QuestPointRewardContent(row.id, row.points,
                [.. row.prize_id.Zip(row.prize_amount, (item, amount) => new ItemStack(item, amount))]))]));
}
