using System.Text.RegularExpressions;
using Ostrevalde.Server.Mates;

namespace Ostrevalde.Server.Tests;

public class MateTests
{
    [Fact]
    public void EverythingIsSaidInBothLanguages()
    {
        var all = Talk.Occasions.SelectMany(occasion => occasion.Exchanges).SelectMany(exchange => exchange).ToArray();
        static string[] Rooms(string text) => [.. Regex.Matches(text, @"\{\w+\}").Select(match => match.Value).Distinct().Order()];
        Assert.All(all, said => Assert.Equal(Rooms(said.Text.En), Rooms(said.Text.De!)));
        Assert.All(all, said => Assert.InRange(said.Text.En.Length, 3, 200));
        Assert.Equal(all.Length, all.Select(said => said.Text.En).Distinct().Count());
    }

    [Fact]
    public async Task MatesWelcomeAndAnswerInThePlayersLanguage()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        using var english = await server.Listen(anna);
        using var german = await server.Listen(await server.Join("Bertram"), "de-DE,de");
        await server.Advance(60);
        var (one, other) = (await english.Lines(4), await german.Lines(4));
        Assert.Equal(one.Select(line => line.Split(' ')[0]), other.Select(line => line.Split(' ')[0]));
        Assert.All(one.Zip(other), lines => Assert.NotEqual(lines.First, lines.Second));
    }

    [Fact]
    public async Task SomebodyComesToHelpSoonAndTheOthersFollow()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var academy = await anna.Ask("POST /debug/building/change-level", new { building_id = "b1", building_lvl = 2 });
        var building = await anna.Ask("POST /building/upgrade/b2", new { useHard = false });
        await anna.Ask("POST /guild/help/start", new { id = "b2", type = "building" });
        await server.Advance(15);
        Assert.Single((await anna.Ask("GET /guild"))["helpRequests"]![0]!["membersHelped"]!.AsArray());
    }
}
