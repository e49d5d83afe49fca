using Ostrevalde.Rules;
using Ostrevalde.Server.Marches;
using Ostrevalde.Server.State;
using Ostrevalde.Server.Units;

namespace Ostrevalde.Server.Tests;

/// <summary>Two guilds of four do to each other whatever comes to their minds.</summary>
public class WarTests
{
    static readonly string[] names = ["Anna", "Berta", "Clara", "Dora", "Emil", "Falk", "Greta", "Hans"];
    static readonly string[] units = ["u_inf_1", "u_cav_1", "u_sge_1"];
    static readonly string[] tasks =
        ["attack_castle", "attack_castle", "scout", "lead_rally", "join_rally", "join_rally", "join_rally", "garrison",
            "reinforce", "reinforce"];

    [Theory, InlineData(1), InlineData(2)]
    public async Task Whoever_does_not_come_home_from_a_war_stands_in_a_letter(int seed)
    {
        await using var server = await TestServer.Start(quiet: true);
        var chance = new Random(seed);
        var players = new Dictionary<string, TestClient>();
        foreach (var name in names) players[name] = await server.Join(name);
        await server.Do(Arm);
        var before = await server.Look(step => names.Select(name => Count(step, name)).ToArray());
        for (var order = 0; order < 150; order++)
        {
            var name = names[chance.Next(names.Length)];
            var (route, body) = await server.Look(step => Choose(step, step.Named(name), chance));
            // Much of it can't be done, but none of it may confuse the server.
            Assert.InRange((int)(await players[name].Send(route, body)).StatusCode, 200, 499);
            await server.Advance(chance.Next(4) * chance.Next(30));
        }
        await CallAllHome(server, players);

        var after = await server.Look(step => names.Select(name => Count(step, name)).ToArray());
        var missing = before.Zip(after, (had, has) => had - has).ToArray();
        Assert.True(missing.Sum() > 100);
        Assert.Equal(await ReadOfDead(server), missing);
        Assert.Empty(server.Complaints);
    }

    static void Arm(Step step)
    {
        foreach (var (index, name) in names.Index())
        {
            var player = step.Named(name);
            foreach (var (type, x) in new[] { ("embassy", 0), ("battle_hall", 5) }) player.Town.Add(type, x, 0).Level = 5;
            player.Army.Troops.Home = units.ToDictionary(unit => unit, _ => 9000);
            player.Buffs.Clear();
            player.Backpack[Rules.Marches.RecallItem] = 1000;
            if (index >= 4) player.Guild = "gkey";
            player.Membership.Rank = index % 4 == 0 ? GuildRules.Deputy : GuildRules.Newcomer;
        }
    }

    /// <summary>All of a player's troops, wherever they are, and whether they can stand or not.</summary>
    static int Count(Step step, string name)
    {
        var (id, troops) = (step.Named(name).Id, step.Named(name).Army.Troops);
        return troops.Able.Total + troops.Wounded.Total + step.MarchesOf(id).Sum(march => march.Wounded.Total);
    }

    static (string Route, object Body) Choose(Step step, Player player, Random chance)
    {
        var other = step.Named(names[chance.Next(names.Length)]);
        var march = step.World.Marches.All.OrderBy(_ => chance.Next()).FirstOrDefault()?.Id;
        return chance.Next(12) switch
        {
            0 => ($"POST /expedition/cancel/{march}", new { }),
            1 => ("POST /expedition/military-assist/cancel", new { expeditionIds = new[] { march } }),
            2 => ($"POST /guild/member/{other.Id}/remove", new { }),
            3 or 4 when player.Guild == "" => ($"POST /guild/{(chance.Next(2) == 0 ? "gltb" : "gkey")}/join", new { }),
            5 => ("POST /debug/relocate",
                new { newLocation = new { kingdom = "k1", xy = Server.Map.Places.Free(step.World, "k1") } }),
            _ => ("POST /expedition/start", March(step, player, other, chance)),
        };
    }

    static object March(Step step, Player player, Player other, Random chance)
    {
        var task = tasks[chance.Next(tasks.Length)];
        var rally = task == "join_rally" ? step.AllRallies.OrderBy(_ => chance.Next()).FirstOrDefault() : null;
        var target = rally is null ? other : Rallies.Meeting(step, rally, player) ?? other;
        var army = units.Take(1 + chance.Next(3)).Select(unit => new { troop_id = unit, amount = 1 + chance.Next(100) });
        return new { targetXY = target.Castle, task, army, rallyId = rally?.Id, timeId = "rally_5m" };
    }

    static async Task CallAllHome(TestServer server, Dictionary<string, TestClient> players)
    {
        // A rally that is called off sends others home, and so on.
        for (var hour = 0; hour < 3; hour++)
        {
            foreach (var (name, player) in players)
                foreach (var march in await server.Look(step => step.MarchesOf(step.Named(name).Id)
                    .Where(march => march.IsWaiting).Select(march => march.Id).ToArray()))
                    await player.Send($"POST /expedition/cancel/{march}");
            await server.Advance(3600);
        }
        Assert.Empty(await server.Look(step => names.SelectMany(name => step.MarchesOf(step.Named(name).Id)).ToArray()));
    }

    /// <summary>How many of his own have died by all the reports that somebody has.</summary>
    static async Task<int[]> ReadOfDead(TestServer server)
    {
        var ids = await server.Look(step => names.Select(name => step.Named(name).Id).ToArray());
        return [.. ids.Select(id => server.Letters($"type LIKE 'report_battle%' AND player = '{id}'")
            .SelectMany(report => new[] { report["attacker"]!["army"], report["defender"]!["army"] })
            .SelectMany(armies => armies?.AsArray() ?? []).Where(army => $"{army!["owner"]}" == id)
            .SelectMany(army => army!["units"]!.AsArray()).Sum(unit => (int)unit!["dead"]!))];
    }
}
