using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Quests;

static class QuestRoutes
{
    static readonly PointRewardData[] dailyPrizes = [.. Tables.Rows<PointRewardData>("quest_daily_prize")],
        weeklyPrizes = [.. Tables.Rows<PointRewardData>("quest_weekly_prize")];

    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Quest.Get, Status);
        routes.On(ServerMethods.Quest.Claim, Claim);
        routes.On(ServerMethods.Quest.GetRecurring, Recurring);
        routes.On(ServerMethods.Quest.CompleteDaily, CompleteDaily);
        routes.On(ServerMethods.Quest.CompleteWeekly, CompleteWeekly);
        routes.On(ServerMethods.Quest.ClaimRewardDaily, (call, body) =>
            ClaimPrize(call.Player, call.Player.Quests.Daily, dailyPrizes, body.id));
        routes.On(ServerMethods.Quest.ClaimRewardWeekly, (call, body) =>
            ClaimPrize(call.Player, call.Player.Quests.Weekly, weeklyPrizes, body.id));
        routes.On(ServerMethods.Quest.DebugResetAllType, ResetAll);
        routes.On(ServerMethods.Quest.DebugResetMain, (call, body) => call.Player.Quests.Claimed.Remove(body.questId));
        routes.On(ServerMethods.Quest.DebugResetDaily, (call, body) => call.Player.Quests.Daily.Forget(body.questId));
        routes.On(ServerMethods.Quest.DebugResetWeekly, (call, body) => call.Player.Quests.Weekly.Forget(body.questId));
        routes.On(ServerMethods.Quest.DebugChangeDaily, (call, body) =>
            call.Player.Quests.Daily.Counts[Find(QuestType.Daily, body.questId).id] = body.value);
        routes.On(ServerMethods.Quest.DebugChangeWeekly, (call, body) =>
            call.Player.Quests.Weekly.Counts[Find(QuestType.Weekly, body.questId).id] = body.value);
    }

    static QuestStatusResponse Status(Call call) =>
        new([.. call.Player.Quests.Claimed.Select(quest => new QuestResponse(quest.Key, quest.Value))]);

    static QuestClaimResponse Claim(Call call, QuestRequest body)
    {
        var player = call.Player;
        var quest = Find(QuestType.Main, body.id);
        Refuse.If(quest.category != call.Path(0), "category");
        var claimed = player.Quests.Claimed.GetValueOrDefault(quest.id);
        var tier = NextTier(quest, claimed, player.Reached(quest));
        player.Quests.Claimed[quest.id] = claimed + 1;
        ItemStackResponse[] rewards = [.. tier.rewards.Select(reward => new ItemStackResponse(reward.id, reward.quantity))];
        player.GainLoot(rewards);
        if (tier.exp > 0) player.GainExperience(call, tier.exp);
        return new(rewards);
    }

    static RecurringQuestStatusResponse Recurring(Call call)
    {
        var quests = call.Player.Quests;
        return new(ToWire(quests.Daily), ToWire(quests.Weekly), Resets.NextDaily(call.Now), Resets.NextWeekly(call.Now));
    }

    static RecurringQuestResponse[] ToWire(Round round) =>
    [
        .. from id in round.Counts.Keys.Union(round.Completed.Keys)
           let completed = round.Completed.GetValueOrDefault(id)
           select new RecurringQuestResponse(id, completed, round.Counts.GetValueOrDefault(id)),
        .. round.Prizes.Select(prize => new RecurringQuestResponse(prize, tier: 0, amount: 1)),
    ];

    static void CompleteDaily(Call call, QuestRequest body)
    {
        Complete(call.Player.Quests.Daily, QuestType.Daily, body.id);
        call.Player.Count(call, Statistics.DailyQuests);
    }

    static void CompleteWeekly(Call call, QuestRequest body) =>
        Complete(call.Player.Quests.Weekly, QuestType.Weekly, body.id);

    static void Complete(Round round, QuestType type, string id)
    {
        var quest = Find(type, id);
        var completed = round.Completed.GetValueOrDefault(id);
        NextTier(quest, completed, round.Counts.GetValueOrDefault(id));
        round.Completed[id] = completed + 1;
    }

    static QuestClaimResponse ClaimPrize(Player player, Round round, PointRewardData[] prizes, string id)
    {
        var prize = Refuse.IfNull(Array.Find(prizes, prize => prize.id == id), "prize");
        Refuse.If(round.Points < prize.points, "points");
        Refuse.If(!round.Prizes.Add(id), "claimed already");
        ItemStackResponse[] rewards =
            [.. prize.prize_id.Zip(prize.prize_amount, (item, amount) => new ItemStackResponse(item, amount))];
        player.GainLoot(rewards);
        return new(rewards);
    }

    static QuestContent Find(QuestType type, string id) =>
        Refuse.IfNull(QuestTables.Find(id) is { } quest && quest.questType == type ? quest : null, "quest");

    /// <summary>The tier that can be completed now.</summary>
    static QuestContent.Tier NextTier(QuestContent quest, int completed, long count)
    {
        Refuse.If(completed > quest.MaxTier, "finished");
        Refuse.If(count < quest.tiers[completed].objectiveCount, "not done yet");
        return quest.tiers[completed];
    }

    static void ResetAll(Call call)
    {
        var quests = call.Player.Quests;
        switch (call.Path(0))
        {
            case "main": quests.Claimed.Clear(); break;
            case "daily": quests.Daily = new() { Began = quests.Daily.Began }; break;
            case "weekly": quests.Weekly = new() { Began = quests.Weekly.Began }; break;
            default: throw new Refusal(ServerError.InvalidRequest, "type");
        }
    }
}
