using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Troops;
using Hero = Ostrevalde.Rules.Wire.InboxMessageDetailsScoutOffensive.Hero;

namespace Ostrevalde.Game.Social;

/// <summary>What a scout has seen of one kind, under a heading with the sum of it.</summary>
public sealed class InboxReportGroup(string headingId) : View
{
    LocalizedLabel totalLabel;
    Rows<InboxReportEntry> rows;
    Rows<ReportHero> heroes;

    /// <summary>A line of a group.</summary>
    /// <param name="Value">Empty: the line is a heading for those below it.</param>
    public sealed record Line(string Text, string Value = "", Sprite? Icon = null);

    protected override Component Build(Layout ui) => ui.PaperDeep(
    [
        ui.Row([ui.Heading(headingId).Grow(), totalLabel = ui.Value()]),
        rows = ui.Rows<InboxReportEntry>(Grid.Half),
        heroes = ui.GridRows<ReportHero>(),
    ]);

    /// <summary>Shows the group, if there is anything to tell.</summary>
    public void Show(IEnumerable<Line> lines, string total = "", Hero[]? faces = null)
    {
        Line[] all = [.. lines];
        var known = (faces ?? []).Where(hero => HeroManager.Instance.GetHeroContent(hero.hero_id) is not null).ToArray();
        IsActive = total != "" || all.Length > 0 || known.Length > 0;
        totalLabel.RefreshExplicit(total);
        rows.Show(all.Index(), line => $"{line.Index}", (row, line) => row.Show(line.Item));
        heroes.IsActive = known.Length > 0;
        heroes.Show(known.Index(), hero => $"{hero.Index}", (face, hero) => face.Show(ToShow(hero.Item), hasFought: false));
    }

    static BattleReport.Hero ToShow(Hero hero) => new(hero.hero_id, rank: hero.rank > 0 ? hero.rank : null, grade: hero.grade);
}

public sealed class InboxReportEntry : View
{
    Picture icon;
    LocalizedLabel title, value;

    protected override Component Build(Layout ui) =>
        ui.Row([icon = ui.Icon(size: 28), title = ui.Body().Grow(), value = ui.Value()]);

    public void Show(InboxReportGroup.Line line)
    {
        icon.Sprite = line.Icon;
        icon.IsActive = line.Icon is not null;
        title.RefreshExplicit(line.Text);
        title.Tone = line.Value == "" ? Tone.Quiet : Tone.Plain;
        value.RefreshExplicit(line.Value);
    }
}
