using System.Text.Json.Nodes;

namespace Ostrevalde.Server.Tests;

public class TownTests
{
    static async Task<JsonNode?> Find(TestClient player, string type) =>
        (await player.Ask("GET /town"))["buildings"]!.AsArray()
            .FirstOrDefault(building => building!["building_type"]!.ToString() == type);

    /// <summary>Most upgrades wait for the castle.</summary>
    static async Task<TestClient> JoinWithCastle(TestServer server, int level)
    {
        var anna = await server.Join();
        await anna.Ask("POST /debug/building/change-level",
            new { building_id = await Id(anna, "castle"), building_lvl = level });
        return anna;
    }

    static async Task<string> Id(TestClient player, string type) => (await Find(player, type))!["_id"]!.ToString();

    [Fact]
    public async Task A_building_rises_and_is_paid_for()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var answer = await anna.Ask("POST /building/build", new { building_type = "academy", x = 20, y = 10, rotation = 0 });
        Assert.Equal((0, "build"), ((int)answer["building_lvl"]!, answer["operation"]!.ToString()));
        Assert.InRange(await anna.Stock("food"), 9879.9, 9880.1);

        await server.Advance(15);
        Assert.Equal("build", (await Find(anna, "academy"))!["operation"]!.ToString());
        await server.Advance(2);
        var academy = await Find(anna, "academy");
        Assert.Equal((1, null), ((int)academy!["building_lvl"]!, academy["operation"]));
    }

    [Fact]
    public async Task An_upgrade_keeps_the_old_level_until_it_ends()
    {
        await using var server = await TestServer.Start();
        var anna = await JoinWithCastle(server, 2);
        var farm = await Id(anna, "farm");
        var answer = await anna.Ask($"POST /building/upgrade/{farm}", new { useHard = false });
        Assert.Equal((1, "upgrade"), ((int)answer["building_lvl"]!, answer["operation"]!.ToString()));
        Assert.Equal("InvalidRequest: slot busy",
            await anna.Refused($"POST /building/upgrade/{await Id(anna, "quarry")}", new { }));

        await using var after = await server.AfterCrash();
        await after.Advance(60);
        var again = after.Returning(anna);
        Assert.Equal(2, (int)(await Find(again, "farm"))!["building_lvl"]!);
    }

    [Fact]
    public async Task Premium_currency_upgrades_at_once()
    {
        await using var server = await TestServer.Start();
        var anna = await JoinWithCastle(server, 2);
        await anna.Ask($"POST /building/upgrade/{await Id(anna, "farm")}", new { useHard = false });
        var answer = await anna.Ask($"POST /building/upgrade/{await Id(anna, "quarry")}", new { useHard = true });
        Assert.Equal((2, null), ((int)answer["building_lvl"]!, answer["operation"]));
        Assert.InRange(await anna.Owned("hard_currency"), 490, 499);
    }

    [Theory]
    [InlineData("farm", 10, 10, "copies")]
    [InlineData("castle", 10, 10, "not for building")]
    [InlineData("academy", 36, 10, "place")]
    [InlineData("academy", 28, 18, "place")]
    [InlineData("academy", -1, 0, "place")]
    [InlineData("academy", int.MaxValue, 0, "place")]
    [InlineData("palace", 10, 10, "building")]
    public async Task Some_buildings_cannot_stand(string type, int x, int y, string why)
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        Assert.Equal("InvalidRequest: " + why,
            await anna.Refused("POST /building/build", new { building_type = type, x, y, rotation = 0 }));
    }

    [Fact]
    public async Task Cancelling_returns_half()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var academy = (await anna.Ask("POST /building/build", new { building_type = "academy", x = 20, y = 10 }))["_id"];
        await anna.Ask($"POST /building/cancel/{academy}");
        Assert.Null(await Find(anna, "academy"));
        Assert.Equal(9940, await anna.Stock("food"), 0.1);
        Assert.Equal("InvalidRequest: building", await anna.Refused($"POST /building/cancel/{academy}"));
        Assert.StartsWith("ImpossibleToCancel", await anna.Refused($"POST /building/cancel/{await Id(anna, "farm")}"));
    }

    [Fact]
    public async Task Speed_ups_shorten_and_are_taken()
    {
        await using var server = await TestServer.Start();
        var anna = await JoinWithCastle(server, 5);
        await anna.Ask("POST /debug/building/change-level", new { building_id = await Id(anna, "farm"), building_lvl = 3 });
        var farm = await anna.Ask($"POST /building/upgrade/{await Id(anna, "farm")}", new { useHard = false });

        var shorter = await anna.Ask($"POST /building/speedup/{farm["_id"]}",
            new { speedup = new { item_id = "speedup_1m", amount = 2 } });
        Assert.Equal((long)farm["finishTimestamp"]! - 120_000, (long)shorter["finishTimestamp"]!);
        Assert.Equal(8, await anna.Owned("speedup_1m"));
        Assert.Equal("InvalidRequest: amount",
            await anna.Refused($"POST /building/speedup/{farm["_id"]}",
                new { speedup = new { item_id = "speedup_1m", amount = -5 } }));

        await anna.Ask($"POST /building/speedup/{farm["_id"]}", new { useHard = true });
        Assert.Equal(4, (int)(await Find(anna, "farm"))!["building_lvl"]!);
    }

    [Fact]
    public async Task Buildings_move_and_fall()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var farm = await Id(anna, "farm");
        Assert.Equal(8, (int)(await anna.Ask($"POST /building/move/{farm}", new { x = 8, y = 1 }))["x"]!);
        Assert.Equal("InvalidRequest: cannot be moved",
            await anna.Refused($"POST /building/move/{await Id(anna, "castle")}", new { x = 8, y = 1 }));
        await anna.Ask($"POST /building/demolish/{farm}");
        await server.Advance(30);
        Assert.Null(await Find(anna, "farm"));
    }

    [Fact]
    public async Task Stocks_grow_and_the_wall_mends()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await anna.Ask("POST /debug/building/change/wall/hp", new { building_hp = 100 });
        await server.Advance(600);
        var town = await anna.Ask("GET /town");
        Assert.Equal(400, (double)town["wallHp"]!, 0.1);
        Assert.Equal(10_000 + (3000 - 175) / 6.0, await anna.Stock("food"), 0.1);

        Assert.Equal(1000, (double)(await anna.Ask("PATCH /town/wallhp/speedup", new { useHard = true }))["wallHp"]!);
        Assert.Equal("InvalidRequest: no repair", await anna.Refused("PATCH /town/wallhp/speedup", new { useHard = true }));
    }

    [Fact]
    public async Task Another_players_buildings_are_out_of_reach()
    {
        await using var server = await TestServer.Start();
        var (anna, berta) = (await server.Join("Anna"), await server.Join("Berta"));
        var academy = (await anna.Ask("POST /building/build", new { building_type = "academy", x = 20, y = 10 }))["_id"];
        Assert.Equal("InvalidRequest: building", await berta.Refused($"POST /building/cancel/{academy}"));
    }
}
