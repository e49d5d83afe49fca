namespace Ostrevalde.Game.Troops;

/// <summary>A battle as a story in three pictures: its first round, its dearest one and its last. They grow with the
/// room that they get.</summary>
public sealed class BattleStory : View
{
    Rows<BattleRoundPicture> rounds;

    protected override Component Build(Layout ui) => rounds = ui.RowOf<BattleRoundPicture>();

    public void Show(BattleReport report)
    {
        var attacker = UnitPictures.RaceOf(report.attacker) ?? GameConstants.RaceHuman;
        var defender = UnitPictures.RaceOf(report.defender) ?? GameConstants.RaceHuman;
        var chapters = report.rounds is { Length: > 0 } all ? Choose(all) : report.status is null ? [] : [WholeOf(report)];
        IsActive = chapters.Length > 0;
        rounds.Show(chapters.Index(), chapter => $"{chapter.Index}", (picture, chapter) =>
        {
            var isEnd = chapter.Index == chapters.Length - 1;
            var moment = isEnd ? EndOf(report) : MomentOf(chapter.Item, chapter.Index);
            picture.Show(moment, isEnd && IsSavedByWall(report) ? "wall" : moment, attacker, defender,
                chapter.Item, report.IsDefenderKnown);
        });
    }

    static BattleReport.BattleRound[] Choose(BattleReport.BattleRound[] all) =>
        all.Length <= 3 ? all
            : [all[0], all[1..^1].MaxBy(round => Fallen(round.attackPlayer) + Fallen(round.defensePlayer))!, all[^1]];

    /// <summary>Where nobody has told of rounds, the end alone is the story.</summary>
    static BattleReport.BattleRound WholeOf(BattleReport report) =>
        new() { round = 1, attackPlayer = LossesOf(report.attacker), defensePlayer = LossesOf(report.defender) };

    static BattleReport.BattleRound.RoundDetails LossesOf(BattleReport.BattleParticipant? side) => new()
    {
        defeated = [.. (side?.army ?? []).SelectMany(army => army.units)
            .Select(unit => new BattleReport.BattleRound.RoundDetails.Unit(unit.unit_id, unit.damaged + unit.dead))],
    };

    public static string FormatFallen(BattleReport.BattleRound.RoundDetails side, bool isKnown = true) =>
        isKnown ? $"{-Fallen(side):N0}" : "?";

    static long Fallen(BattleReport.BattleRound.RoundDetails side) => side.defeated.Sum(unit => Math.Abs((long)unit.amount));

    static string MomentOf(BattleReport.BattleRound round, int chapter) =>
        round.stage != BattleReport.BattleRound.Siege ? "field" : chapter == 0 ? "siege" : "gate";

    static string EndOf(BattleReport report) => report.status?.battle == BattleReport.PhaseResult.Success ? "won" : "lost";

    /// <summary>There may be nobody left behind it. Whoever has lost hardly anybody there wonders what was missing.</summary>
    static bool IsSavedByWall(BattleReport report) =>
        report.status is { battle: BattleReport.PhaseResult.Failure, siege: BattleReport.PhaseResult.Failure };
}

public sealed class BattleRoundPicture : View
{
    const float LeastHeight = 72;

    Picture picture;
    LocalizedLabel attackerLost, defenderLost, caption;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Layers([picture = ui.Backdrop(288, LeastHeight),
            ui.Plate([attackerLost = ui.SmallStrong(), ui.Icon("attack", 20), defenderLost = ui.SmallStrong()])]).Grow(),
        caption = ui.Body(align: Align.Centre),
    ], Grid.Half).Grow().Fill();

    public void Show(string moment, string words, string attacker, string defender, BattleReport.BattleRound round,
        bool isDefenderKnown)
    {
        picture.Sprite = ResourceHandler.Instance.GetSprite($"battle_{moment}_{attacker}_{defender}");
        attackerLost.RefreshExplicit(BattleStory.FormatFallen(round.attackPlayer));
        defenderLost.RefreshExplicit(BattleStory.FormatFallen(round.defensePlayer, isDefenderKnown));
        caption.Refresh("text_story_" + words, $"{round.round}");
    }
}
