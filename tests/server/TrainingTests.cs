using System.Text.Json.Nodes;

namespace Ostrevalde.Server.Tests;

public class TrainingTests
{
    static async Task<JsonNode> Army(TestClient player) => await player.Ask("GET /army");

    /// <summary>How many of a kind stand in one of the army's lists, as in "troops.guard".</summary>
    static async Task<int> Count(TestClient player, string list, string unit)
    {
        var stacks = (await Army(player))[list.Split('.')[0]]![list.Split('.')[1]]!.AsArray();
        return (int?)stacks.FirstOrDefault(stack =>
            (stack!["troop_id"] ?? stack["trap_id"])!.ToString() == unit)?["amount"] ?? 0;
    }

    static object Troops(string id, int amount, bool useHard = false) =>
        new { useHard, troops = new { troop_id = id, amount } };

    static object Wounded(params (string id, int amount)[] units) =>
        new { troops = units.Select(unit => new { troop_id = unit.id, unit.amount }) };

    static Task Know(TestClient player, string technology, int level = 1) =>
        player.Ask("POST /debug/change/technology",
            new { technology = new { technology_id = technology, technology_lvl = level } });

    [Fact]
    public async Task Troops_are_trained_and_paid_for()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var order = await anna.Ask("POST /troops/train", Troops("u_sge_1", 25));
        Assert.Equal(server.Now.AddSeconds(125), DateTime.UnixEpoch.AddMilliseconds((long)order["finishTimestamp"]!));
        Assert.Equal(10_000 - 25 * 50, await anna.Stock("ore"), 0.1);
        Assert.Equal("InvalidRequest: slot busy", await anna.Refused("POST /troops/train", Troops("u_inf_1", 1)));
        Assert.Equal(25, (int)(await Army(anna))["troops"]!["training"]![0]!["troops"]!["amount"]!);

        await using var after = await server.AfterCrash();
        await after.Advance(130);
        var again = after.Returning(anna);
        Assert.Equal((50, 50),
            (await Count(again, "troops.guard", "u_sge_1"), await Count(again, "troops.overall", "u_sge_1")));
        Assert.Empty((await Army(again))["troops"]!["training"]!.AsArray());
    }

    [Theory]
    [InlineData("u_inf_1", 31, "too many")]
    [InlineData("u_inf_1", 0, "amount")]
    [InlineData("u_inf_1", -5, "amount")]
    [InlineData("u_inf_2", 5, "not researched")]
    [InlineData("t_ainf_1", 5, "not researched")]
    [InlineData("u_dragon", 5, "unit")]
    public async Task Some_orders_are_refused(string unit, int amount, string why)
    {
        await using var server = await TestServer.Start();
        Assert.Equal("InvalidRequest: " + why,
            await (await server.Join()).Refused("POST /troops/train", Troops(unit, amount)));
    }

    [Fact]
    public async Task An_order_takes_no_half_soldier()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        // 30 and 5 %.
        await Know(anna, "rsrch_barracks");
        Assert.Equal("InvalidRequest: too many", await anna.Refused("POST /troops/train", Troops("u_inf_1", 32)));
        await anna.Ask("POST /troops/train", Troops("u_inf_1", 31));
    }

    [Fact]
    public async Task Research_shortens_training()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await Know(anna, "rsrch_drill", 5);
        var order = await anna.Ask("POST /troops/train", Troops("u_inf_1", 20));
        Assert.Equal(server.Now.AddSeconds(50), DateTime.UnixEpoch.AddMilliseconds((long)order["finishTimestamp"]!));
    }

    [Fact]
    public async Task Premium_currency_trains_at_once()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        Assert.Equal("", (await anna.Ask("POST /troops/train", Troops("u_inf_1", 10, useHard: true)))["_id"]!.ToString());
        Assert.Equal((60, 10_000), (await Count(anna, "troops.guard", "u_inf_1"), await anna.Stock("wood")));
    }

    [Fact]
    public async Task Cancelling_returns_half_and_the_wounded()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var training = (await anna.Ask("POST /troops/train", Troops("u_inf_1", 30)))["_id"];
        await anna.Ask($"POST /troops/cancel/{training}");
        Assert.Equal(10_000 - 30 * 40 / 2, await anna.Stock("ore"), 0.1);
        Assert.StartsWith("ImpossibleToCancel", await anna.Refused($"POST /troops/cancel/{training}"));

        await anna.Ask("POST /debug/add/troops/wounded",
            new { woundedTroops = new[] { new { troop_id = "u_inf_1", amount = 8 } } });
        var healing = (await anna.Ask("POST /troops/heal/start", Wounded(("u_inf_1", 8))))["_id"];
        Assert.Equal(0, await Count(anna, "troops.wounded", "u_inf_1"));
        await anna.Ask($"POST /troops/heal/cancel/{healing}");
        Assert.Equal(8, await Count(anna, "troops.wounded", "u_inf_1"));
    }

    [Fact]
    public async Task The_wounded_return_to_service()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await anna.Ask("POST /debug/add/troops/wounded",
            new
            {
                woundedTroops = new[] { new { troop_id = "u_inf_1", amount = 8 },
                new { troop_id = "u_cav_1", amount = 2 } }
            });
        Assert.Equal("InvalidRequest: not enough u_cav_1",
            await anna.Refused("POST /troops/heal/start", Wounded(("u_inf_1", 1), ("u_cav_1", 3))));
        Assert.Equal("InvalidRequest: units", await anna.Refused("POST /troops/heal/start", Wounded()));

        var order = await anna.Ask("POST /troops/heal/start", Wounded(("u_inf_1", 8), ("u_cav_1", 2)));
        Assert.Equal(server.Now.AddSeconds(16), DateTime.UnixEpoch.AddMilliseconds((long)order["finishTimestamp"]!));
        await anna.Ask($"POST /troops/heal/speedup/{order["_id"]}",
            new { speedup = new { item_id = "speedup_1m", amount = 1 } });
        Assert.Equal((58, 52), (await Count(anna, "troops.guard", "u_inf_1"), await Count(anna, "troops.guard", "u_cav_1")));
    }

    [Fact]
    public async Task The_wall_holds_only_so_many_traps()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await Know(anna, "rsrch_ainf_tier_1");
        static object Traps(int amount) => new { traps = new { trap_id = "t_ainf_1", amount } };
        Assert.Equal("InvalidRequest: too many", await anna.Refused("POST /traps/build", Traps(51)));
        await anna.Ask("POST /traps/build", Traps(45));
        Assert.Equal(25,
            (await anna.Ask("POST /troops/train", Troops("u_inf_1", 25)))["troops"]!["amount"]!.GetValue<int>());
        await server.Advance(181);
        Assert.Equal(45, await Count(anna, "traps.guard", "t_ainf_1"));
        Assert.Equal("InvalidRequest: too many", await anna.Refused("POST /traps/build", Traps(6)));

        await anna.Ask("POST /traps/dismiss", new { trap_id = "t_ainf_1", amount = 40 });
        Assert.Equal("InvalidRequest: not enough t_ainf_1",
            await anna.Refused("POST /traps/dismiss", new { trap_id = "t_ainf_1", amount = 6 }));
    }
}
