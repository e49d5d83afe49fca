using System.Text.Json;
using System.Text.Json.Nodes;
using Ostrevalde.Rules.Wire;

namespace Ostrevalde.Server.Tests;

public class SimulationTests
{
    static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    static BattleInput.Army Army(string army) => new()
    {
        army = [.. army.Split(' ').Select(part => part.Split(':'))
            .Select(part => new BattleInput.BattleUnitStack { unit_id = part[0], amount = int.Parse(part[1]) })],
    };

    static BattleInput.Building Building(string type, int level) => new() { building_type = type, building_lvl = level };

    static JsonNode? Written(BattleInput input) => JsonSerializer.SerializeToNode(input, options);

    static string Told(JsonNode side) =>
        string.Join(' ', side["army"]![0]!["units"]!.AsArray()
            .Select(unit => $"{unit!["amount"]}/{unit["damaged"]}/{unit["dead"]}"));

    [Fact]
    public async Task A_battle_is_fought_without_anybody_in_it()
    {
        await using var server = await TestServer.Start();
        var input = new BattleInput
        {
            attacker = new()
            {
                hostArmy = Army("u_inf_1:50 u_rng_1:50 u_cav_1:50 u_sge_1:25"),
                buildings = [Building("infirmary", 5)]
            },
            defender = new()
            {
                hostArmy = Army("u_inf_1:15 u_rng_1:15 u_cav_1:15 u_sge_1:5 t_ainf_1:10"),
                buildings = [Building("infirmary", 5), Building("wall", 1)],
                wall = new() { hp = 1000 },
                inventory = [new() { resource_id = "food", amount = 600 }],
            },
            monster = null,
        };
        var report = await server.Stranger().Ask("POST /simulate/battle", Written(input));
        Assert.Equal("success", (string?)report["status"]!["battle"]);
        Assert.Equal("32/10/8 43/4/3 46/2/2 23/1/1", Told(report["attacker"]!));
        Assert.Equal("0/12/3 0/12/3 0/12/3 0/4/1 0/8/2", Told(report["defender"]!));
        Assert.Equal("300", $"{report["loots"]![0]!["amount"]}");

        input.defender.hostArmy.maxWounded = 5;
        report = await server.Stranger().Ask("POST /simulate/battle", Written(input));
        Assert.Equal("0/5/10 0/0/15 0/0/15 0/0/5 0/8/2", Told(report["defender"]!));
    }

    [Fact]
    public async Task A_monster_is_hit_as_often_as_ordered()
    {
        await using var server = await TestServer.Start();
        var input = new BattleInput
        {
            attacker = new() { hostArmy = Army("u_inf_1:1000"), buildings = [] },
            defender = null
        };
        input.monster!.multiple = 2;
        input.monster.damageBoost = 50;
        input.monster.lvl = 4;
        var report = await server.Stranger().Ask("POST /simulate/attack-monster", Written(input));
        Assert.Equal("1000000 970000", $"{report["monster"]!["hp"]!["start"]} {report["monster"]!["hp"]!["end"]}");
        Assert.Equal("980", $"{report["attacker"]!["army"]!["end"]![0]!["amount"]}");
        Assert.Equal("failure", (string?)report["status"]);
    }

    [Fact]
    public async Task What_is_unknown_is_refused()
    {
        await using var server = await TestServer.Start();
        var input = new BattleInput { attacker = new() { hostArmy = Army("u_moth_1:1"), buildings = [] } };
        Assert.StartsWith("InvalidRequest", await server.Stranger().Refused("POST /simulate/battle", Written(input)));
        await using var strict = await TestServer.Start(developer: false);
        Assert.StartsWith("MissingPermission", await strict.Stranger().Refused("POST /simulate/battle", Written(new())));
    }
}
