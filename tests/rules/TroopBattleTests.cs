using Ostrevalde.Rules.Battle;
using Ostrevalde.Rules.Wire;

namespace Ostrevalde.Rules.Tests;

public class TroopBattleTests
{
    static readonly Dictionary<string, Regiment> kinds = new()
    {
        ["inf"] = new("inf", "Infantry", 1, 0, new(10, 12, 40, 2, 20)),
        ["rng"] = new("rng", "Ranged", 1, 0, new(12, 8, 32, 2, 20)),
        ["cav"] = new("cav", "Cavalry", 1, 0, new(14, 10, 44, 2, 20)),
        ["sge"] = new("sge", "Siege", 1, 0, new(8, 6, 36, 2, 20)),
        ["trap"] = new("trap", "Anti Infantry", 1, 0, new(16, 10, 40, 2)),
        ["elite"] = new("elite", "Infantry", 4, 0, new(10, 12, 40, 2, 20)),
    };

    static Regiment[] Regiments(string army) =>
        [.. army.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(part => part.Split(':'))
            .Select(part => kinds[part[0]] with { Count = int.Parse(part[1]) })];

    static OwnedArmy Army(string army) => new("", Regiments(army));

    static BattleSide Side(params OwnedArmy[] armies) => new(new() { might = new(1000, 0) }, armies);

    static BattleSide Castle(string army, float wall) =>
        new(new() { might = new(1000, 0), wall = new(wall, wall, 2000) }, [Army(army) with { AtHome = true }]);

    // unharmed/wounded/dead of each kind
    static string Told(BattleReport.BattleParticipant? side, int army = 0) =>
        string.Join(' ', side!.army![army].units.Select(unit => $"{unit.amount}/{unit.damaged}/{unit.dead}"));

    static string Lost(BattleReport report, Func<BattleReport.BattleRound, BattleReport.BattleRound.RoundDetails> side) =>
        string.Join(' ', report.rounds!.Select(round => side(round).defeated.Sum(unit => unit.amount)));

    [Fact]
    public void Two_lines_meet_in_the_open()
    {
        var report = TroopBattle.Fight(BattleReport.Camp, Side(Army("inf:100")), Side(Army("rng:60")));
        Assert.Equal(new BattleReport.PhaseResult("success", "success", "success", "failure"), report.status);
        Assert.Equal("-13 -10 -6 -3", Lost(report, round => round.attackPlayer));
        Assert.Equal("-17 -15 -13 -13", Lost(report, round => round.defensePlayer));
        Assert.Equal("68/19/13", Told(report.attacker));
        Assert.Equal("2/34/24", Told(report.defender));
        Assert.Equal(new(1000, 936), report.attacker!.might);
        Assert.Equal(new(1000, 884), report.defender!.might);
        Assert.Equal((29, 3, null), (report.attacker.playerExp, report.defender.morale, report.loots));
    }

    [Fact]
    public void A_castle_falls_and_is_plundered()
    {
        var castle = Castle("inf:15 rng:15 cav:15 sge:5 trap:10", 1000) with
        {
            Unguarded = GameConstants.ResourceIds.ToDictionary(good => good, _ => 6000L),
        };
        var report = TroopBattle.Fight(BattleReport.Castle, Side(Army("inf:50 rng:50 cav:50 sge:25")), castle);
        Assert.Equal(["siege 764", "siege 528", "siege 293", "siege 59", "siege 0", "encounter 0", "encounter 0"],
            report.rounds!.Select(round => $"{round.stage} {Math.Round(round.wallHp)}"));
        Assert.Equal("32/10/8 43/4/3 46/2/2 23/1/1", Told(report.attacker));
        Assert.Equal("0/12/3 0/12/3 0/12/3 0/4/1 0/8/2", Told(report.defender));
        Assert.Equal((938, 880, 82, 0),
            (report.attacker!.might!.end, report.defender!.might!.end, report.attacker.morale, report.defender.morale));
        Assert.All(report.loots!, loot => Assert.Equal(576, loot.amount));
        Assert.Equal((5, 0), (report.loots!.Length, report.defender.wall!.currentHp));
    }

    [Theory]
    [InlineData("inf:20", "rng:200 trap:100", 5000, "complete_failure failure failure success", true)]
    [InlineData("inf:200", "", 5000, "failure failure failure success", false)]
    [InlineData("sge:200", "inf:10", 100, "success success success failure", false)]
    [InlineData("inf:10", "cav:200", 0, "failure success failure success", false)]
    [InlineData("inf:10", "", 0, "success success success failure", false)]
    [InlineData("", "", 0, "failure success failure success", false)]
    public void Each_phase_is_told_as_it_ended(string attacker, string defender, float wall, string expected, bool isHidden)
    {
        var report = TroopBattle.Fight(BattleReport.Castle, Side(Army(attacker)), Castle(defender, wall));
        var told = report.status!;
        Assert.Equal(expected, $"{told.battle} {told.siege} {told.encounter} {told.defender}");
        var seen = TroopBattle.AsAttackerSees(report);
        Assert.Equal((!isHidden, true), (seen.IsDefenderKnown, report.IsDefenderKnown));
        if (!isHidden) return;
        Assert.Null(seen.defender!.might);
        Assert.All(seen.rounds!, round => Assert.Equal(0, round.defensePlayer.totalMight));
    }

    [Fact]
    public void Owners_share_the_losses_and_the_best_are_healed_first()
    {
        var host = Army("inf:30 elite:30") with { AtHome = true, Beds = 10 };
        var report = TroopBattle.Fight(BattleReport.Castle, Side(Army("cav:3000")), Side(host, Army("inf:60")));
        Assert.Equal("0/0/30 0/10/20", Told(report.defender));
        Assert.Equal("0/36/24", Told(report.defender, 1));
    }

    [Fact]
    public void Traps_only_catch_their_kind()
    {
        var report = TroopBattle.Fight(BattleReport.Castle, Side(Army("inf:50 cav:50")), Castle("trap:50", 0));
        var round = report.rounds![0];
        Assert.Equal([new("Anti Infantry", "Infantry", 50)], round.defensePlayer.usedAttackForce);
        Assert.Equal("inf", Assert.Single(round.attackPlayer.defeated).unit_id);
    }

    [Fact]
    public void Heroes_and_boosts_strike_harder()
    {
        var host = new BattleReport.BattleParticipant { heroes = [new("a", grade: "Common"), new("b", grade: "legendary")] };
        Assert.Equal(1.32, new BattleSide(host, []) { AttackBoost = 20 }.Force, 6);
    }
}
