using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Tests;

public class DevTests
{
    [Fact]
    public async Task Troubles_can_be_ordered()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();

        await anna.Ask("POST /dev/bad-gateway", new { count = 2, path = "/town" });
        Assert.Equal(200, (int)(await anna.Send("GET /user")).StatusCode);
        Assert.Equal(502, (int)(await anna.Send("GET /town")).StatusCode);
        Assert.Equal(502, (int)(await anna.Send("GET /town")).StatusCode);
        Assert.Equal(200, (int)(await anna.Send("GET /town")).StatusCode);

        await anna.Ask("POST /dev/refuse", new { name = "TryAgainError", status = 409 });
        var refused = await anna.Send("GET /town");
        Assert.Equal(409, (int)refused.StatusCode);
        Assert.Contains("TryAgainError", await refused.Content.ReadAsStringAsync());

        await anna.Ask("POST /dev/maintenance", new { on = true });
        Assert.StartsWith("ServerMaintenance", await anna.Refused("GET /town"));
        await anna.Ask("GET /core/version");
        await anna.Ask("POST /dev/maintenance", new { on = false });
        await anna.Ask("GET /town");
    }

    [Fact]
    public async Task Sockets_hear_of_a_restart_and_can_be_dropped()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        using var socket = await server.Listen(anna);
        await anna.Ask("POST /dev/socket", new { restart = 60 });
        var frame = (await socket.Next())!;
        Assert.Equal(("SYSTEM", (long)frame["ts"]! + 60_000),
            (frame["channel"]!.ToString(), (long)frame["payload"]!["startTime"]!));
        await anna.Ask("POST /dev/socket", new { drop = true });
        await Assert.ThrowsAnyAsync<Exception>(socket.Next);
    }

    [Fact]
    public async Task A_server_that_closes_waits_for_nobody()
    {
        var server = await TestServer.Start();
        var anna = await server.Join();
        await anna.Ask("POST /dev/slow", new { ms = 600_000, path = "/town" });
        var answer = anna.Send("GET /town");
        await server.DisposeAsync().AsTask().WaitAsync(TestSocket.Patience);
        await Assert.ThrowsAnyAsync<Exception>(() => answer);
    }

    [Fact]
    public async Task The_example_player_has_something_of_everything()
    {
        await using var server = await TestServer.Start();
        var example = server.Stranger();
        example.Take(await example.Ask("POST /dev/example", new { name = "Brunhild" }));
        await example.LogIn();
        var town = await example.Ask("GET /town");
        Assert.Equal(BuildingTables.Levels.Select(building => building.Type).Distinct().Order(),
            town["buildings"]!.AsArray().Select(building => $"{building!["building_type"]}").Distinct().Order());
        Assert.InRange((double)town["wallHp"]!, 1, 20_000);
        Assert.Equal(HeroTables.Heroes.Length, (await example.Ask("GET /hero/all")).AsArray().Count);
    }

    [Fact]
    public async Task Time_can_be_moved_from_outside()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await anna.Ask("POST /building/build", new { building_type = "academy", x = 20, y = 10 });
        await anna.Ask("POST /dev/clock", new { shift = 60_000 });
        Assert.DoesNotContain("operation", (await anna.Ask("GET /town"))["buildings"]!.ToJsonString());
        Assert.Equal(2, (int)(await LevelUp(anna))["lvl"]!);
    }

    static async Task<System.Text.Json.Nodes.JsonNode> LevelUp(TestClient player)
    {
        await player.Ask("POST /dev/happen", new { kind = "level-up", player = "Anna" });
        return await player.Ask("GET /user");
    }
}
