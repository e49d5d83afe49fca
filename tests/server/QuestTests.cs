using System.Text.Json.Nodes;
using Ostrevalde.Rules;
using Ostrevalde.Server.Account;
using ServerCommunication.Protobuf;
using static ServerCommunication.Protobuf.ScanField.Types;

namespace Ostrevalde.Server.Tests;

public class QuestTests
{
    static Task Count(TestServer server, string statistic, int amount) =>
        server.Do(step => step.Named("Anna").Count(step, statistic, amount));

    static async Task<JsonNode?> Find(TestClient player, string period, string id) =>
        (await player.Ask("GET /quest/recurring"))[period]!.AsArray()
            .FirstOrDefault(entry => entry!["questId"]!.ToString() == id);

    [Fact]
    public async Task Main_quests_are_claimed_tier_by_tier()
    {
        const string claim = "POST /quest/claim/military";
        var scouts = new { id = "q_scout_amount" };
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        using var socket = await server.Listen(anna);
        Assert.Equal("InvalidRequest: not done yet", await anna.Refused(claim, scouts));
        await Count(server, Statistics.Scouts, 5);
        var glasses = await anna.Owned("speedup_1m");

        Assert.Equal("InvalidRequest: category", await anna.Refused("POST /quest/claim/guild", scouts));
        var rewards = (await anna.Ask(claim, scouts))["rewards"]!.AsArray();
        Assert.Equal(["food", "stone", "wood", "ore", "gold", "speedup_1m"],
            rewards.Select(reward => reward!["item_id"]!.ToString()));
        Assert.Equal(50, (float)(await socket.Until("PLAYER_EXP"))["payload"]!["experience"]!);
        await anna.Ask(claim, scouts);
        Assert.Equal("InvalidRequest: not done yet", await anna.Refused(claim, scouts));
        Assert.Equal(2, (int)(await anna.Ask("GET /quest/status"))["main"]!.AsArray().Single()!["tier"]!);
        Assert.Equal(glasses + 2, await anna.Owned("speedup_1m"));
    }

    [Fact]
    public async Task Daily_tiers_bring_points_and_points_bring_prizes_once()
    {
        const string complete = "POST /quest/recurring/complete/daily", claim = "POST /quest/recurring/claim/daily";
        var (hunts, prize) = (new { id = "q_daily_monster_kill" }, new { id = "dp_1" });
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        using var socket = await server.Listen(anna);
        await Count(server, Statistics.DefeatedMonsters(3), 15);
        var pushed = (await socket.Until("QUEST_DAILY"))["payload"]!;
        Assert.Equal((hunts.id, 15), (pushed["questId"]!.ToString(), (int)pushed["value"]!));

        await anna.Ask(complete, hunts);
        Assert.Equal("InvalidRequest: points", await anna.Refused(claim, prize));
        await anna.Ask(complete, hunts);
        Assert.Equal("InvalidRequest: finished", await anna.Refused(complete, hunts));
        Assert.Equal(2, (int)(await Find(anna, "weekly", "q_weekly_daily_complete"))!["amount"]!);

        var before = await anna.Owned("speedup_3m");
        await anna.Ask(claim, prize);
        Assert.Equal("InvalidRequest: claimed already", await anna.Refused(claim, prize));
        Assert.Equal(before + 2, await anna.Owned("speedup_3m"));
        Assert.Equal(1, (int)(await Find(anna, "daily", prize.id))!["amount"]!);

        await Count(server, Statistics.DefeatedMonsters(3), 120);
        for (var tier = 0; tier < 2; tier++)
            await anna.Ask("POST /quest/recurring/complete/weekly", new { id = "q_weekly_monster_kill" });
        before = await anna.Owned("speedup_60m");
        await anna.Ask("POST /quest/recurring/claim/weekly", new { id = "wp_1" });
        Assert.Equal(before + 2, await anna.Owned("speedup_60m"));
    }

    /// <summary>The server's clock begins on a Friday at noon.</summary>
    [Theory]
    [InlineData(19.9, true, true)]
    [InlineData(20, false, true)]
    [InlineData(48, false, true)]
    [InlineData(68, false, false)]
    [InlineData(24 * 30, false, false)]
    public async Task Days_and_weeks_begin_at_eight(double hours, bool isSameDay, bool isSameWeek)
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await Count(server, Statistics.DefeatedMonsters(1), 3);
        await server.Advance(hours * 3600);
        await anna.LogIn();
        Assert.Equal(isSameDay, await Find(anna, "daily", "q_daily_monster_kill") is not null);
        Assert.Equal(isSameWeek, await Find(anna, "weekly", "q_weekly_monster_kill") is not null);

        var status = await anna.Ask("GET /quest/recurring");
        var (daily, weekly) = (Date(status["dailyTime"]!), Date(status["weeklyTime"]!));
        Assert.InRange((daily - server.Now).TotalDays, 0.0001, 1);
        Assert.InRange((weekly - server.Now).TotalDays, 0.0001, 7);
        Assert.Equal((8, 8, DayOfWeek.Monday), (daily.Hour, weekly.Hour, weekly.DayOfWeek));

        static DateTime Date(JsonNode milliseconds) => DateTime.UnixEpoch.AddMilliseconds((long)milliseconds);
    }

    /// <summary>What players do in the whole game, each in the way they do it.</summary>
    [Fact]
    public async Task Everything_that_players_do_counts()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var academy = await anna.Ask("POST /building/build", new { building_type = "academy", x = 20, y = 10 });
        var glasses = new { item_id = "speedup_1m", amount = 2 };
        await anna.Ask($"POST /building/speedup/{academy["_id"]}", new { speedup = glasses });
        await anna.Ask("POST /troops/train", new { troops = new { troop_id = "u_inf_1", amount = 10 } });
        await anna.Ask("POST /backpack/use", new { item_id = "pack_food_1", amount = 2 });
        var land = await anna.Scan();
        await March("gather", field => field.Entity is >= Entity.MaptileFood and <= Entity.MaptileWood);
        await March("attack_monster", field => field is { Entity: >= Entity.Monster1 and <= Entity.Monster5, Lvl: 1 }, "h1");
        await server.Advance(4 * 3600);

        (string, int)[] done =
        [
            ("building", 1), ("speedup_item", 2), ("training", 10), ("resource_item", 2), ("gather", 1), ("monster_energy", 5),
        ];
        foreach (var (quest, amount) in done)
            Assert.Equal((quest, amount), (quest, (int?)(await Find(anna, "daily", "q_daily_" + quest))?["amount"]));

        Task March(string task, Predicate<ScanField> target, params string[] heroes) => anna.Ask("POST /expedition/start", new
        {
            targetXY = Array.Find(land, target)!.Xy, task, heroes, army = new[] { new { troop_id = "u_inf_1", amount = 20 } },
        });
    }
}
