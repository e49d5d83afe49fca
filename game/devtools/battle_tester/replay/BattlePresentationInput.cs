using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Devtools;

/// <summary>Who still stood after a round, and what was left of the wall.</summary>
public sealed record ReplayRound(
    int round, string stage, float wallHp, ReplayRound.Participant attackArmy, ReplayRound.Participant defenseArmy)
{
    public sealed record Participant(UnitStack[] units, int morale);
}

/// <summary>A report as the replay needs it: the armies that came, and what each round has left of them.</summary>
public sealed record BattlePresentationInput(UnitStack[] attackerUnits, UnitStack[] defenderUnits,
    ReplayRound[] battleRounds)
{
    public static BattlePresentationInput FromReport(BattleReport report)
    {
        var (attacker, defender) = (Muster(report.attacker), Muster(report.defender));
        ReplayRound Read(BattleReport.BattleRound round) =>
            new(round.round, round.stage, round.wallHp, After(attacker, round.attackPlayer),
                After(defender, round.defensePlayer));
        return new([.. attacker.units], [.. defender.units], [.. (report.rounds ?? []).Select(Read)]);
    }

    // All who came, also those who did not get through unharmed.
    static Army Muster(BattleReport.BattleParticipant? side)
    {
        var army = new Army();
        foreach (var unit in (side?.army ?? []).SelectMany(owned => owned.units))
            army.ChangeUnits(unit.unit_id, unit.amount + unit.damaged + unit.dead);
        return army;
    }

    static ReplayRound.Participant After(Army army, BattleReport.BattleRound.RoundDetails round)
    {
        foreach (var unit in round.defeated) army.ChangeUnits(unit.unit_id, unit.amount);
        return new([.. army.units], round.morale);
    }
}
