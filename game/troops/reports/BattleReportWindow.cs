namespace Ostrevalde.Game.Troops;

/// <summary>A battle in full: how it went, what it cost whom, and how each army came out of it.</summary>
public sealed partial class BattleReportWindow : Window
{
    /// <param name="isOffense">The player was the attacker.</param>
    public sealed record Data(BattleReport report, bool isOffense) : IData;

    /// <summary>One kind of unit on both sides. None: that side had no such units.</summary>
    public sealed record UnitSummary(string id, int? attackerTotal, int? attackerLost, int? defenderTotal,
        int? defenderLost);

    public override void SetData(IData? data)
    {
        var (report, isOffense) = (Data)data!;
        attacker.Show(report.attacker, report.type);
        defender.Show(report.defender, report.type);
        ShowResult(ribbon, report.status, isOffense);
        story.Show(report);
        heading.SetHeading();
        // After a crushing defeat nobody came back to tell who stood there.
        var isUnknown = isOffense && report.status?.battle == BattleReport.PhaseResult.CompleteFailure;
        summary.Show(GetSummarizedUnits(report), unit => unit.id, (row, unit) => row.Set(unit, isUnknown));
        rounds.Show(report.rounds ?? [], round => $"{round.round}", (row, round) => row.Set(round, report.IsDefenderKnown));
        ShowArmies(report);
    }

    /// <summary>Victory or defeat, as the player sees it; nothing where the report doesn't say.</summary>
    public static void ShowResult(Ribbon ribbon, BattleReport.PhaseResult? status, bool isOffense)
    {
        var result = isOffense ? status?.battle : status?.defender;
        ribbon.IsActive = !string.IsNullOrEmpty(result);
        if (ribbon.IsActive) ribbon.Show("text_battle_result_" + result, result == BattleReport.PhaseResult.Success);
    }

    void ShowArmies(BattleReport report)
    {
        var own = UserManager.Instance.UserId;
        var all = ArmiesOf(report.attacker, isAttacker: true).Concat(ArmiesOf(report.defender, isAttacker: false));
        armies.Show(all, entry => $"{entry.isAttacker} {entry.index}",
            (row, entry) => row.Set(entry.army, entry.isAttacker, entry.heroes, withExp: entry.army.owner == own));
    }

    /// <summary>The heroes belong with the first army of a side.</summary>
    static IEnumerable<(int index, BattleReport.Army army, bool isAttacker,
        BattleReport.Hero[] heroes)> ArmiesOf(BattleReport.BattleParticipant? side, bool isAttacker) =>
        (side?.army ?? []).Select((army, index) => (index, army, isAttacker, index == 0 ? side!.heroes ?? [] : []));

    public static UnitSummary[] GetSummarizedUnits(BattleReport report)
    {
        var (attackers, defenders) = (Count(report.attacker), Count(report.defender));
        return [.. attackers.Keys.Union(defenders.Keys).OrderBy(UnitHelper.GetUnitSortOrder).Select(id =>
            new UnitSummary(id, Find(attackers, id)?.All, Find(attackers, id)?.Lost, Find(defenders, id)?.All,
                Find(defenders, id)?.Lost))];
    }

    static (int All, int Lost)? Find(Dictionary<string, (int, int)> counts, string id) =>
        counts.TryGetValue(id, out var count) ? count : null;

    static Dictionary<string, (int All, int Lost)> Count(BattleReport.BattleParticipant? side) =>
        (side?.army ?? []).SelectMany(army => army.units).GroupBy(line => line.unit_id)
        .ToDictionary(lines => lines.Key, lines =>
            (lines.Sum(line => line.amount + line.damaged + line.dead), lines.Sum(line => line.damaged + line.dead)));
}
