namespace Ostrevalde.Game.Troops;

partial class BattleReportWindow
{
    const float StoryHeight = 144;

    ReportSide attacker, defender;
    Ribbon ribbon;
    BattleStory story;
    BattleReportSummaryUnitEntry heading;
    Rows<BattleReportSummaryUnitEntry> summary;
    Rows<BattleReportRoundEntry> rounds;
    Rows<BattleReportArmyEntry> armies;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_battle_report",
    [
        ui.Row([attacker = ui.Make(new ReportSide(isAttacker: true)).Grow(), ribbon = ui.Ribbon(),
            defender = ui.Make(new ReportSide(isAttacker: false)).Grow()], 12),
        story = ui.Make(new BattleStory()).AtLeast(0, StoryHeight),
        ui.Paper([ui.Scroll(
        [
            heading = ui.Make(new BattleReportSummaryUnitEntry()),
            summary = ui.Rows<BattleReportSummaryUnitEntry>(Grid.Half),
            rounds = ui.Rows<BattleReportRoundEntry>(Grid.Half),
            armies = ui.GridRows<BattleReportArmyEntry>(),
        ])]).Grow(),
    ]);
}

/// <summary>Who fought on one side: the attacker at the left, the defender at the right.</summary>
public sealed class ReportSide(bool isAttacker) : View
{
    const float Widest = 176;

    Portrait portrait;
    LocalizedLabel nameLabel, detail, mightLabel;

    protected override Component Build(Layout ui)
    {
        var align = isAttacker ? Align.Left : Align.Right;
        portrait = ui.Portrait();
        var texts = ui.Column([nameLabel = ui.Heading(align: align), detail = ui.Small(align: align),
            mightLabel = ui.Small(align: align)], 0).Grow();
        // Equal on both sides, so that the ribbon stands in the middle.
        texts.Rect.OwnWidth = Widest;
        return ui.Row(isAttacker ? [portrait, texts] : [texts, portrait], 12);
    }

    /// <param name="type">Of the battle: not everybody is attacked at home.</param>
    public void Show(BattleReport.BattleParticipant? side, string? type)
    {
        portrait.Show(ResourceHandler.Instance.GetHeroIcon(side?.playerAvatar));
        nameLabel.RefreshExplicit(Markup.Literal(side?.playerName ?? "?"));
        // What stands below is the might of all who fought on this side.
        var isAlone = (side?.army ?? []).DistinctBy(army => army.owner).Count() < 2;
        var line = !isAlone ? "text_report_together" : (isAttacker, type is BattleReport.Castle or BattleReport.Rally) switch
        {
            (true, true) => "text_report_came",
            (true, false) => "text_report_came_by",
            (false, true) => "text_report_was_home",
            _ => "text_report_was_there",
        };
        detail.Refresh(line, string.IsNullOrEmpty(side?.guildTag) ? "" : Markup.Literal($"[{side.guildTag}] "));
        ShowMight(side?.might, isKnown: isAttacker || side?.army is not null);
    }

    void ShowMight(BattleReport.MightStatus? might, bool isKnown)
    {
        var lost = MathF.Truncate((might?.end ?? 0) - (might?.start ?? 0));
        mightLabel.Refresh("text_report_might_lost", might is null ? "?" : $"{MathF.Truncate(might.end):N0}",
            isKnown ? $"{lost:N0}" : "?");
    }
}
