using Ostrevalde.Rules.Tables;
using Ostrevalde.Rules.Wire;
using static Ostrevalde.Rules.QuestObjectiveType;

namespace Ostrevalde.Rules;

/// <summary>What the rows of the quest tables ask for.</summary>
public static class Quests
{
    const string Unknown = "invalid_target";

    record struct Goal(QuestObjectiveType Type, string? Target, int Count);

    /// <summary>The rows of one id are the tiers of one quest. Its goal stands in the first of them.</summary>
    public static IEnumerable<QuestContent> Read(string category, IEnumerable<QuestData> rows) =>
        from row in rows
        where !string.IsNullOrEmpty(row.id)
        group row by row.id into quest
        let goal = GoalOf(quest.First())
        select new QuestContent(quest.Key, TypeOf(category), category, goal.Type, goal.Target,
            [.. quest.Select(ReadTier)]);

    static QuestType TypeOf(string category) => category switch
    {
        "daily" => QuestType.Daily,
        "weekly" => QuestType.Weekly,
        _ => QuestType.Main,
    };

    static QuestContent.Tier ReadTier(QuestData row) => new(
        GoalOf(row).Count, [.. RewardsOf(row)], (row as RecurringQuestData)?.points ?? 0,
        (int)row.reward_might, (int)row.total_might, (int)row.reward_exp, row.order);

    static IEnumerable<ItemStack> RewardsOf(QuestData row)
    {
        (string Id, float Amount)[] resources =
        [
            ("food", row.reward_food), ("stone", row.reward_stone), ("wood", row.reward_wood), ("ore", row.reward_ore),
            ("gold", row.reward_gold),
        ];
        var whole = from resource in resources
                    where resource.Amount > 0
                    select new ItemStack(resource.Id, (long)resource.Amount);
        return whole.Concat(row.reward_item_id.Select(item => new ItemStack(item, 1)));
    }

    /// <summary>Where several columns of a row are filled, the first one counts.</summary>
    static Goal GoalOf(QuestData row) => row switch
    {
        BuildingQuestData building => new(BuildingConstructed, building.building_type, building.building_lvl),
        ResearchQuestData research => new(ResearchUnlocked, research.technology_id, research.technology_lvl),
        RecurringQuestData recurring => new(LocalStatistic, recurring.requirement, recurring.amount),
        MilitaryQuestData { military_amount: > 0 and var amount } units =>
            new(Statistic, Statistics.Trained(units.military_id), amount),
        MilitaryQuestData { attack_victory: > 0 and var amount } => new(Statistic, Statistics.WonAttacks, amount),
        MilitaryQuestData { defense_victory: > 0 and var amount } => new(Statistic, Statistics.WonDefences, amount),
        MilitaryQuestData { scout_amount: > 0 and var amount } => new(Statistic, Statistics.Scouts, amount),
        GuildQuestData { monster_amount: > 0 and var amount } monsters =>
            new(Statistic, Statistics.DefeatedMonsters(monsters.monster_lvl), amount),
        GuildQuestData { guild_member: true } => new(GuildJoined, null, 1),
        GuildQuestData { help_amount: > 0 and var amount } => new(Statistic, Statistics.GuildHelps, amount),
        OtherQuestData { player_level: > 0 and var level } => new(LevelReached, null, level),
        OtherQuestData { heroes_amount: > 0 and var amount } heroes => new(HeroesOwned, $"{heroes.heroes_rank}", amount),
        OtherQuestData { resource_id: not (null or ""), resource_amount: > 0 and var amount } load =>
            new(Statistic, Statistics.Gathered(load.resource_id), amount),
        OtherQuestData { quest_amount: > 0 and var amount } => new(QuestsCompleted, null, amount),
        OtherQuestData => new(BuildingConstructed, Unknown, 0),
        _ => new(Statistic, Unknown, 0),
    };
}
