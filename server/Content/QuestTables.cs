using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Server.Content;

public static class QuestTables
{
    /// <summary>A new town lacks these, so that their first level is a quest too.</summary>
    static readonly string[] lacking = ["academy", "embassy", "trading_post", "battle_hall"];

    static readonly (string Technology, int[] Levels)[] research =
    [
        ("construction", [1, 3, 5, 8]), ("food", [1, 3, 5, 8]), ("drill", [1, 3, 5, 8]),
        ("inf_atk", [1, 3, 5]), ("chase", [1, 2, 4]), ("scouting", [2, 3, 4, 5]),
    ];

    // Each is one of the game's RecurringGoals. Statistics says what counts for it.
    static readonly (string Requirement, int[] Amounts)[] daily =
    [
        ("building", [3, 8]), ("research", [2, 5]), ("training", [50, 200]), ("gather", [3, 8]), ("monster_kill", [5, 15]),
        ("monster_energy", [50, 150]), ("speedup_item", [3, 10]), ("resource_item", [1, 5]), ("scout", [1, 2]),
        ("send_help", [3, 10]),
    ];

    static readonly (string Requirement, int[] Amounts)[] weekly =
    [
        ("building", [15, 40]), ("training", [1000, 3000]), ("monster_kill", [40, 120]), ("gather", [20, 50]),
        ("attack", [1, 5]), ("daily_complete", [20, 60]),
    ];

    public static Dictionary<string, object[]> All => new()
    {
        ["quest_building"] = [.. BuildingTables.Levels.Select(b => b.Type).Distinct().SelectMany(Building)],
        ["quest_research"] = [
            .. research.SelectMany((quest, row) => Research("rsrch_" + quest.Technology, quest.Levels, row))],
        ["quest_military"] =
        [
            .. Tiers<MilitaryQuestData>("q_train_u_inf_1", 0, [50, 200, 1000, 5000],
                amount => new() { military_id = "u_inf_1", military_amount = amount }),
            .. Tiers<MilitaryQuestData>("q_train_u_inf_2", 1, [100, 500, 2500],
                amount => new() { military_id = "u_inf_2", military_amount = amount }),
            .. Tiers<MilitaryQuestData>("q_attack_victory", 2, [1, 5, 20, 100], amount => new() { attack_victory = amount }),
            .. Tiers<MilitaryQuestData>("q_scout_amount", 3, [1, 5, 20, 100], amount => new() { scout_amount = amount }),
        ],
        ["quest_guild"] =
        [
            Rewarded(new GuildQuestData { id = "q_join", tier = 1, guild_member = true }, level: 3, experience: 25, row: 0),
            .. Tiers<GuildQuestData>("q_monsters_1", 1, [5, 25, 100],
                amount => new() { monster_lvl = 1, monster_amount = amount }),
            .. Tiers<GuildQuestData>("q_monsters_3", 2, [5, 25, 100],
                amount => new() { monster_lvl = 3, monster_amount = amount }),
            .. Tiers<GuildQuestData>("q_help", 3, [5, 50, 250], amount => new() { help_amount = amount }),
        ],
        ["quest_other"] =
        [
            .. Tiers<OtherQuestData>("q_player_level", 0, [5, 10, 15, 20, 30], level => new() { player_level = level }),
            .. Tiers<OtherQuestData>("q_heroes_amount", 1, [2, 4, 6, 10],
                amount => new() { heroes_amount = amount, heroes_rank = 1 }),
            .. Tiers<OtherQuestData>("q_gather_food", 2, [10000, 100000, 1000000],
                amount => new() { resource_id = "food", resource_amount = amount }),
            .. Tiers<OtherQuestData>("q_gather_gold", 3, [5000, 50000, 500000],
                amount => new() { resource_id = "gold", resource_amount = amount }),
            .. Tiers<OtherQuestData>("q_quest_amount", 4, [10, 40, 100], amount => new() { quest_amount = amount }),
        ],
        ["quest_daily"] = Recurring("q_daily_", daily, points: 10),
        ["quest_weekly"] = Recurring("q_weekly_", weekly, points: 50),
        // Whoever has nothing left to build and to research still comes to 100 points a day.
        ["quest_daily_prize"] =
        [
            Prize("dp_1", 20, 2, "speedup_3m"),
            Prize("dp_2", 40, 2, ItemTables.AnyPack(1)),
            Prize("dp_3", 60, 3, "speedup_10m"),
            Prize("dp_4", 80, 1, "chest_oak"),
            Prize("dp_5", 100, 20, "hard_currency"),
        ],
        ["quest_weekly_prize"] =
        [
            Prize("wp_1", 60, 2, "speedup_60m"),
            Prize("wp_2", 150, 1, ItemTables.AnyPack(2)),
            Prize("wp_3", 250, 2, "chest_iron"),
            Prize("wp_4", 360, 100, "hard_currency"),
            Prize("wp_5", 480, 1, "golden_hammer", "war_tome"),
        ],
    };

    /// <summary>The same quests as the client reads them.</summary>
    public static IReadOnlyList<QuestContent> Quests { get; } =
        [.. All.SelectMany(table => Rules.Quests.Read(table.Key["quest_".Length..], table.Value.OfType<QuestData>()))];

    static readonly Dictionary<string, QuestContent> byId = Quests.ToDictionary(quest => quest.id);

    public static QuestContent? Find(string id) => byId.GetValueOrDefault(id);

    static IEnumerable<BuildingQuestData> Building(string type, int row)
    {
        int share = type == "castle" ? 5 : 1, might = 0;
        foreach (var level in Curves.Levels.Skip(lacking.Contains(type) ? 0 : 1))
        {
            might += 2 * level;
            var quest = new BuildingQuestData { id = "q_" + type, tier = level, building_type = type, building_lvl = level };
            yield return Rewarded(quest, level, 20 * share, row, share) with
            {
                reward_might = 2 * level,
                total_might = might,
                reward_item_id = type == "castle" ? ["speedup_3m", "speedup_1m", "speedup_1m"] : ["speedup_1m"],
            };
        }
    }

    static IEnumerable<ResearchQuestData> Research(string technology, int[] levels, int row) =>
        levels.Select((level, index) => Rewarded(
            new ResearchQuestData
            {
                id = "q_" + technology, tier = index + 1, technology_id = technology,
                technology_lvl = level
            },
            ResearchTables.Levels.First(t => t.Id == technology && t.Level == level).AcademyLevel, experience: 15, row));

    /// <summary>A quest with a tier for each amount. Its rewards rise by two levels a tier.</summary>
    static IEnumerable<T> Tiers<T>(string id, int row, int[] amounts, Func<int, T> objective) where T : QuestData =>
        amounts.Select((amount, index) =>
            Rewarded(objective(amount) with { id = id, tier = index + 1 }, 2 * (index + 1), experience: 25, row));

    static T Rewarded<T>(T quest, int level, int experience, int row, int share = 1) where T : QuestData
    {
        var amount = Curves.Whole(share * Curves.QuestReward(level));
        return quest with
        {
            order = 10 * level + row,
            reward_exp = experience * level,
            reward_food = amount,
            reward_wood = amount,
            reward_stone = amount,
            reward_ore = amount,
            reward_gold = amount,
            reward_item_id = ["speedup_1m"],
        };
    }

    static object[] Recurring(string prefix, (string Requirement, int[] Amounts)[] quests, int points) =>
        [.. quests.SelectMany((quest, row) => quest.Amounts.Select((amount, index) => new RecurringQuestData
        {
            id = prefix + quest.Requirement, tier = index + 1, order = 10 * row + index, points = points,
            requirement = quest.Requirement, amount = amount,
        }))];

    static PointRewardData Prize(string id, int points, int amount, params string[] items) =>
        new() { id = id, points = points, prize_id = items, prize_amount = [.. items.Select(_ => amount)] };
}
