using System.Text.Json.Nodes;

namespace Ostrevalde.Server.Tests;

public class NeighbourTests
{
    static async Task<JsonNode[]> Ranked(TestClient player, string board)
    {
        var rows = (await player.Ask($"GET /leaderboard/{board}")).AsArray().Select(row => row!).Take(100).ToArray();
        Assert.Equal(rows.OrderByDescending(row => (long)row["might"]!), rows);
        Assert.Equal(Enumerable.Range(1, rows.Length), rows.Select(row => (int)row["position"]!));
        return rows;
    }

    [Fact]
    public async Task The_valley_is_full_on_the_first_day()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        Assert.Equal((100, 100),
            ((await Ranked(anna, "overall/users")).Length, (await Ranked(anna, "kingdom/k1/users")).Length));
        Assert.Equal((25, 22),
            ((await Ranked(anna, "overall/guilds")).Length, (await Ranked(anna, "kingdom/k1/guilds")).Length));

        var own = (await anna.Ask("GET /leaderboard/overall/users"))[100]!;
        Assert.Equal("Anna", $"{own["name"]}");
        Assert.InRange((int)own["position"]!, 101, 150);

        var abroad = await Ranked(anna, "kingdom/k2/users");
        Assert.Equal(12, abroad.Length);
        var strongest = await anna.Ask("GET /user/get/" + abroad[0]["_id"]);
        Assert.Equal((abroad[0]["name"]!.ToString(), abroad[0]["guild"]!["tag"]!.ToString()),
            (strongest["name"]!.ToString(), strongest["guildTag"]!.ToString()));
        Assert.True((long)strongest["troopKilled"]! > 0);
    }

    [Fact]
    public async Task Everybody_has_neighbours_on_all_sides_and_keeps_them()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var castle = await anna.Castle();
        var before = await Ranked(anna, "overall/users");
        await using var after = await server.AfterCrash();
        var again = after.Returning(anna);
        Assert.Equal(before.Select(row => $"{row}"), (await Ranked(again, "overall/users")).Select(row => $"{row}"));
        var close = 0;
        for (var i = 0; i < 108; i++)
        {
            var place = (await again.Ask($"GET /user/get/n{i}"))["location"]!["xy"]!.AsArray()
                .Select(part => (int)part!).ToArray();
            if (double.Hypot(place[0] - castle[0], place[1] - castle[1]) <= 14) close++;
        }
        Assert.InRange(close, 7, 11);
    }
}
