using Ostrevalde.Rules.Wire;
using static Ostrevalde.Rules.Wire.BattleReport;

namespace Ostrevalde.Rules.Battle;

/// <summary>Armies meet, first at the wall and then behind it. There is no chance in
/// it: the same armies fight the same battle.</summary>
public sealed class TroopBattle
{
    const int SiegeRounds = 8, EncounterRounds = 12;

    readonly BattleSide attacker, defender;
    readonly Ranks attackers, defenders;
    readonly List<BattleRound> rounds = [];
    double wall;

    TroopBattle(BattleSide attacker, BattleSide defender)
    {
        this.attacker = attacker;
        this.defender = defender;
        attackers = new(attacker);
        defenders = new(defender);
        wall = defender.Host.wall?.currentHp ?? 0;
    }

    // Who still stands when the rounds are over has held the place.
    bool IsWon => wall <= 0 && defenders.IsBroken && !attackers.IsBroken;

    public static BattleReport Fight(string type, BattleSide attacker, BattleSide defender)
    {
        var battle = new TroopBattle(attacker, defender);
        battle.Besiege();
        battle.Encounter();
        return battle.Report(type);
    }

    /// <summary>Who breaks at a standing wall learns nothing of the army behind it.</summary>
    public static BattleReport AsAttackerSees(BattleReport report) =>
        report.status?.battle != PhaseResult.CompleteFailure ? report : report with
        {
            defender = report.defender! with { army = null, might = null },
            rounds = [.. report.rounds!.Select(round => round with
            {
                attackPlayer = round.attackPlayer with { usedAttackForce = [] },
                defensePlayer = new(),
            })],
        };

    void Besiege()
    {
        for (var round = 0; round < SiegeRounds && wall > 0 && !attackers.IsBroken; round++)
        {
            var breach = attackers.StrikeAtWall() / defender.Masonry;
            Fight(BattleRound.Siege, OverTheWall, FromTheWall, Math.Max(wall - breach, 0));
        }
    }

    void Encounter()
    {
        for (var round = 0; round < EncounterRounds && wall <= 0 && !attackers.IsBroken && !defenders.IsBroken; round++)
            Fight(BattleRound.Encounter, _ => 1, _ => 1, 0);
    }

    static double OverTheWall(string type) => type == "Ranged" ? 0.25 : 0;

    static double FromTheWall(string type) => type is "Infantry" or "Cavalry" ? 0 : 0.5;

    // Both sides strike as they stood when the round began.
    void Fight(string stage, Func<string, double> attackersZeal, Func<string, double> defendersZeal, double wallAfter)
    {
        Strike[] attack = attackers.Strike(defenders, attackersZeal), defence = defenders.Strike(attackers, defendersZeal);
        foreach (var strike in attack.Concat(defence)) strike.At.Take(strike.Damage);
        wall = wallAfter;
        rounds.Add(new()
        {
            attackPlayer = attackers.Close(attack),
            defensePlayer = defenders.Close(defence),
            round = rounds.Count + 1,
            stage = stage,
            wallHp = (float)wall,
        });
    }

    BattleReport Report(string type) => new()
    {
        type = type,
        attacker = Tell(attacker, attackers, defenders),
        defender = Tell(defender, defenders, attackers) with { wall = WallAfter(defender.Host.wall) },
        status = Result(),
        loots = IsWon && type is Castle or Rally ? Plunder.Take(defender.Unguarded, attackers.Capacity) : null,
        rounds = [.. rounds],
    };

    WallStatus? WallAfter(WallStatus? before) => before is null ? null : before with { currentHp = (float)wall };

    PhaseResult Result()
    {
        var battle = IsWon ? PhaseResult.Success : wall > 0 && attackers.IsBroken ? PhaseResult.CompleteFailure
            : PhaseResult.Failure;
        return new(battle, SuccessIf(wall <= 0), SuccessIf(IsWon), SuccessIf(!IsWon));
    }

    static string SuccessIf(bool good) => good ? PhaseResult.Success : PhaseResult.Failure;

    // A quarter of the might that an enemy lost is learned from him.
    static BattleParticipant Tell(BattleSide side, Ranks own, Ranks enemy)
    {
        var start = side.Host.might?.start ?? 0;
        var heroes = side.Host.heroes;
        var learned = (float)enemy.LostMight / 4;
        return side.Host with
        {
            army = [.. side.Armies.Select(own.Muster)],
            heroes = heroes?.Select(hero => hero with { exp = learned / heroes.Length }).ToArray(),
            might = new(start, (float)(start - own.LostMight)),
            playerExp = learned,
            morale = Numbers.HalfUp(own.Morale),
        };
    }
}
