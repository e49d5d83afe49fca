using Ostrevalde.Game.Content;
using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Town;
using Ostrevalde.Rules.Tables;
using Ostrevalde.Rules;

namespace Ostrevalde.Game.Quests;

/// <summary>Quests to look at, without a server.</summary>
sealed class QuestScenes : ISceneFile
{
    static QuestManager Quests => QuestManager.Instance;
    static QuestContentHandler Content => ContentHandler.Instance.questContent;

    public void Add()
    {
        Scenes.Add("quests", () => Open(QuestType.Main, Progress));
        Scenes.Add("quests, new player", () => Open(QuestType.Main));
        Scenes.Add("quests, all done", () => Open(QuestType.Main, Finish));
        Scenes.Add("quests, today", () => Open(QuestType.Daily, Progress));
        Scenes.Add("quests, this week", () => Open(QuestType.Weekly));
    }

    static void Open(QuestType tab, Action? play = null)
    {
        SampleResearch.Describe();
        SampleBag.Fill();
        TownScenes.Open();
        Fill();
        play?.Invoke();
        WindowController.Instance.ForceOpen(null, Window.Type.Quests, data: new QuestWindow.Data(tab));
    }

    static void Fill()
    {
        Content.mainQuests.Clear();
        foreach (var type in new[] { "castle", "academy", "farm", "barracks" })
            AddMain("building", new BuildingQuestData { building_type = type }, 2, (row, lvl) => row with { building_lvl = lvl });
        foreach (var id in new[] { "rsrch_construction", "rsrch_food", "rsrch_drill" })
            AddMain("research", new ResearchQuestData { technology_id = id }, 1, (row, lvl) => row with { technology_lvl = lvl });
        AddMain("guild", new GuildQuestData { monster_lvl = 1 }, 5, (row, amount) => row with { monster_amount = amount });
        AddMain("guild", new GuildQuestData { guild_member = true }, 1, (row, _) => row);
        AddMain("guild", new GuildQuestData(), 50, (row, amount) => row with { help_amount = amount });

        Refill(Content.dailyQuests, "daily", points: 10, amount: 3, "building", "research", "training", "gather",
            "monster_kill", "monster_energy", "speedup_item", "resource_item", "scout", "send_help");
        Refill(Content.weeklyQuests, "weekly", points: 50, amount: 20, "building", "training", "monster_kill", "gather",
            "attack", "daily_complete");
        Content.dailyRewards = [.. new[] { 20, 40, 60, 80, 100 }.Select(Prize)];
        Content.weeklyRewards = [.. new[] { 60, 150, 250, 360, 480 }.Select(Prize)];
        Quests.PrepareQuests();
        Quests.dailyStatus.resetTime = GameTime.UtcNow.AddHours(9);
        Quests.weeklyStatus.resetTime = GameTime.UtcNow.AddDays(4);
    }

    static void AddMain<T>(string category, T row, int first, Func<T, int, T> reach) where T : QuestData =>
        Content.mainQuests.AddRange(Rules.Quests.Read(category,
            new[] { first, 5 * first }.Select(amount => Rewarded(reach(row, amount)) with { id = $"{Content.mainQuests.Count}" })));

    static QuestData Rewarded(QuestData row) => row with
    {
        reward_exp = 40,
        reward_might = 4,
        reward_item_id = ["speedup_1m"],
        reward_food = 114,
        reward_wood = 114,
        reward_stone = 114,
        reward_ore = 114,
        reward_gold = 114,
    };

    static void Refill(List<QuestContent> quests, string category, int points, int amount, params string[] requirements)
    {
        quests.Clear();
        quests.AddRange(Rules.Quests.Read(category,
            from requirement in requirements
            from count in new[] { amount, 3 * amount }
            select new RecurringQuestData { id = requirement, requirement = requirement, points = points, amount = count }));
    }

    static QuestPointRewardContent Prize(int points) =>
        new($"prize{points}", points, [.. GameConstants.ResourceIds.Select(id => new ItemStack($"pack_{id}_1", 2))]);

    /// <summary>Some quests are done, and some prizes claimed.</summary>
    static void Progress()
    {
        foreach (var (index, quest) in Quests.mainQuests.Index()) quest.CurrCount = quest.ReqCount * (index % 3) / 2;
        foreach (var (index, quest) in Quests.dailyStatus.quests.Index())
        {
            quest.CurrentTier = index % 3;
            quest.CurrCount = quest.ReqCount * (index % 4) / 2;
        }
        Quests.dailyStatus.RefreshPoints();
        Quests.dailyStatus.pointRewards[0].IsClaimed = true;
    }

    static void Finish() => Quests.mainQuests.ForEach(quest => quest.CurrentTier = quest.MaxTier + 1);
}
