using Ostrevalde.Rules.Battle;
using Ostrevalde.Server.Guilds;
using Ostrevalde.Server.Inbox;

namespace Ostrevalde.Server.Marches;

/// <summary>Armies meet. Everybody takes his losses, learns from it and reads how it went.</summary>
static class Battles
{
    /// <summary>Two armies meet away from any castle. Whoever loses goes home.</summary>
    /// <returns>Whether the attacker has won.</returns>
    public static bool Meet(Step step, string type, Host[] attackers, Host defender)
    {
        var isWon = Fight(step, type, attackers, defender.Side(step), [defender]).IsWon;
        if (isWon) DriveAway(step, defender);
        return isWon;
    }

    /// <summary>An army that held some ground loses it.</summary>
    public static void DriveAway(Step step, Host host)
    {
        Errands.Of(host.March!.Task).Leave(step, host.Owner, host.March);
        MarchEvents.TurnBack(step, host.March);
    }

    /// <param name="attackers">Whoever leads them comes first.</param>
    /// <param name="defenders">In the order of the side's armies.</param>
    public static BattleReport Fight(Step step, string type, Host[] attackers, BattleSide defence, Host[] defenders)
    {
        var report = TroopBattle.Fight(type, attackers[0].Side(step, attackers[1..]), defence);
        foreach (var (attacker, army) in attackers.Zip(report.attacker!.army!)) attacker.Suffer(step, army);
        foreach (var (defender, army) in defenders.Zip(report.defender!.army!)) defender.Suffer(step, army);

        Learn(step, attackers[0], report.attacker, Fallen(report.defender), report.IsWon ? Statistics.WonAttacks : null);
        Learn(step, defenders[0], report.defender, Fallen(report.attacker), report.IsWon ? null : Statistics.WonDefences);

        var (offensive, defensive) = type == BattleReport.Garrison
            ? (InboxMessageTypes.ReportBattleOffensiveGrsn, InboxMessageTypes.ReportBattleDefensiveGrsn)
            : (InboxMessageTypes.ReportBattleOffensive, InboxMessageTypes.ReportBattleDefensive);
        var (attack, defense) = report.IsWon ? ("won", "lost") : ("lost", "won");
        foreach (var owner in attackers.Select(attacker => attacker.Owner).Distinct())
            owner.Post(step, offensive, TroopBattle.AsAttackerSees(report), $"<text_attack_{attack}>",
                defenders[0].Owner.AsSender(step));
        foreach (var owner in defenders.Select(defender => defender.Owner).Distinct())
            owner.Post(step, defensive, report, $"<text_defense_{defense}>", attackers[0].Owner.AsSender(step));
        return report;
    }

    static int Fallen(BattleReport.BattleParticipant side) =>
        side.army!.Sum(army => army.units.Sum(unit => unit.damaged + unit.dead));

    static void Learn(Step step, Host host, BattleReport.BattleParticipant side, int defeated, string? victory)
    {
        var owner = host.Owner;
        owner.GainExperience(step, side.playerExp);
        if (side.heroes is [var hero, ..]) owner.TeachHeroes(step, host.Heroes, hero.exp);
        if (defeated > 0) owner.Count(step, Statistics.DefeatedUnits, defeated);
        if (victory is not null) owner.Count(step, victory);
    }

    extension(BattleReport report)
    {
        public bool IsWon => report.status!.battle == BattleReport.PhaseResult.Success;
    }
}
