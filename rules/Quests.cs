using Ostrevalde.Rules.Tables;
using Ostrevalde.Rules.Wire;
using static Ostrevalde.Rules.QuestObjectiveType;

namespace Ostrevalde.Rules;

/// <summary>What the rows of the quest tables ask for.</summary>
public static class Quests
{
    const string Unknown = "invalid_target";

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
        CountOf(row), [.. RewardsOf(row)], (row as RecurringQuestData)?.points ?? 0,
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

    static (QuestObjectiveType Type, string? Target) GoalOf(QuestData row) => row switch
    {
        BuildingQuestData building => (BuildingConstructed, building.building_type),
        ResearchQuestData research => (ResearchUnlocked, research.technology_id),
        RecurringQuestData recurring => (LocalStatistic, recurring.requirement),
        MilitaryQuestData { military_amount: > 0 } units => (Statistic, Statistics.Trained(units.military_id)),
        MilitaryQuestData { attack_victory: > 0 } => (Statistic, Statistics.WonAttacks),
        MilitaryQuestData { defense_victory: > 0 } => (Statistic, Statistics.WonDefences),
        MilitaryQuestData { scout_amount: > 0 } => (Statistic, Statistics.Scouts),
        GuildQuestData { monster_amount: > 0 } monsters => (Statistic, Statistics.DefeatedMonsters(monsters.monster_lvl)),
        GuildQuestData { guild_member: true } => (GuildJoined, null),
        GuildQuestData { help_amount: > 0 } => (Statistic, Statistics.GuildHelps),
        OtherQuestData { player_level: > 0 } => (LevelReached, null),
        OtherQuestData { heroes_amount: > 0 } heroes => (HeroesOwned, $"{heroes.heroes_rank}"),
        OtherQuestData other when LoadOf(other) > 0 => (Statistic, Statistics.Gathered(other.resource_id)),
        OtherQuestData { quest_amount: > 0 } => (QuestsCompleted, null),
        OtherQuestData => (BuildingConstructed, Unknown),
        _ => (Statistic, Unknown),
    };

    static int CountOf(QuestData row) => row switch
    {
        BuildingQuestData building => building.building_lvl,
        ResearchQuestData research => research.technology_lvl,
        RecurringQuestData recurring => recurring.amount,
        MilitaryQuestData army =>
            FirstAboveZero(army.military_amount, army.attack_victory, army.defense_victory, army.scout_amount),
        GuildQuestData guild => FirstAboveZero(guild.monster_amount, guild.guild_member ? 1 : 0, guild.help_amount),
        OtherQuestData other => FirstAboveZero(other.player_level, other.heroes_amount, LoadOf(other), other.quest_amount),
        _ => 0,
    };

    static int LoadOf(OtherQuestData row) => string.IsNullOrEmpty(row.resource_id) ? 0 : row.resource_amount;

    static int FirstAboveZero(params ReadOnlySpan<int> amounts)
    {
        foreach (var amount in amounts)
            if (amount > 0) return amount;
        return 0;
    }
}
