using Ostrevalde.Rules;
using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Game.Quests;

/// <summary>All quests, and the prizes for the points of a day and a week.</summary>
public sealed class QuestContentHandler : ContentPartHandler
{
    const string DailyRewardsTableName = "quest_daily_prize", WeeklyRewardsTableName = "quest_weekly_prize";

    public readonly List<QuestContent> mainQuests = [], dailyQuests = [], weeklyQuests = [];
    public QuestPointRewardContent[] dailyRewards = [], weeklyRewards = [];

    public override void PrepareContent()
    {
        mainQuests.Clear();
        dailyQuests.Clear();
        weeklyQuests.Clear();
        _ = LoadQuests<BuildingQuestData>("building", mainQuests)
            && LoadQuests<ResearchQuestData>("research", mainQuests)
            && LoadQuests<MilitaryQuestData>("military", mainQuests)
            && LoadQuests<GuildQuestData>("guild", mainQuests)
            && LoadQuests<OtherQuestData>("other", mainQuests)
            && LoadQuests<RecurringQuestData>("daily", dailyQuests)
            && LoadQuests<RecurringQuestData>("weekly", weeklyQuests)
            && LoadPointRewards(DailyRewardsTableName, rewards => dailyRewards = rewards)
            && LoadPointRewards(WeeklyRewardsTableName, rewards => weeklyRewards = rewards);
    }

    bool LoadQuests<T>(string category, List<QuestContent> quests) where T : QuestData, new() =>
        Load<T>("quest_" + category, rows => quests.AddRange(Rules.Quests.Read(category, rows)));

    bool LoadPointRewards(string tableName, Action<QuestPointRewardContent[]> set) =>
        Load<PointRewardData>(tableName, rows => set([.. rows.Select(Read)]));

    static QuestPointRewardContent Read(PointRewardData row) => new(row.id, row.points,
        [.. row.prize_id.Zip(row.prize_amount, (item, amount) => new ItemStack(item, amount))]);
}
