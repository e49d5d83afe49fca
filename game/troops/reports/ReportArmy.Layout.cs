using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.KingdomView;

namespace Ostrevalde.Game.Troops;

/// <summary>How one side came out of a battle: who still stands, what it lost, and what its heroes learned.</summary>
public sealed class ReportArmy(bool isAttacker) : View
{
    const string ValueUnknown = "?";

    LocalizedLabel heading, standing, trapsLabel, wallLabel;
    ReportLosses troopLosses, trapLosses;
    ProgressBar bar;
    Place position;
    Component defences;
    Rows<ReportLoss> kinds;
    Rows<ReportHero> heroes;

    /// <summary>What became of the units of one category.</summary>
    readonly record struct Count(int Survived, int Wounded, int Dead)
    {
        public int Total => Survived + Wounded + Dead;
    }

    protected override Component Build(Layout ui)
    {
        var paper = ui.Paper(
        [
            ui.Row(
            [
                ui.Column([ui.Row([heading = ui.Strong(), troopLosses = ui.Make(new ReportLosses())]),
                    standing = ui.Small()], 0).Grow(),
                position = ui.WayTo(),
            ]),
            bar = ui.Meter(),
            defences = ui.Row(
            [
                trapsLabel = ui.Small("text_report_traps"), trapLosses = ui.Make(new ReportLosses()),
                ui.Space(), wallLabel = ui.Small("text_report_wall"),
            ]),
            ui.RowOrColumn([kinds = ui.RowOf<ReportLoss>().Grow(), heroes = ui.RowOf<ReportHero>()], Grid.Half),
        ], Grid.Half);
        bar.Fill = isAttacker ? Kit.FillBlue : Kit.FillRed;
        // Both sides share the row evenly, whatever their numbers.
        paper.Rect.OwnWidth = 0;
        return paper;
    }

    /// <param name="isOwn">The player's own heroes tell what they learned; those of others stay away.</param>
    public void Show(BattleReport.BattleParticipant? side, string headingId, bool isOwn, bool hasWall)
    {
        heading.Refresh(headingId);
        position.Show(KingdomMapHelper.ConvertPoint(side?.location?.kingdom, side?.location?.xy));
        ShowTroops(side);
        defences.IsActive = hasWall;
        if (hasWall) ShowDefences(side);
        var own = (isOwn ? side?.heroes ?? [] : []).Where(hero => HeroManager.Instance.GetHeroContent(hero.hero_id) is not null);
        heroes.Show(own, hero => hero.hero_id, (face, hero) => face.Grow().Show(hero));
        heroes.IsActive = heroes.Count > 0;
    }

    void ShowTroops(BattleReport.BattleParticipant? side)
    {
        var all = CountOf(side, "troop");
        standing.Refresh("text_report_standing", Format(all?.Survived), Format(all?.Total));
        bar.Progress = all is { Total: > 0 } count ? (float)count.Survived / count.Total : 0;
        troopLosses.Show(Format(all?.Wounded), Format(all?.Dead));
        var troops = UnitsOf(side, "troop").GroupBy(unit => UnitManager.Instance.GetUnitContent(unit.unit_id)?.SubType);
        kinds.Show(troops.Where(kind => kind.Key is not null).OrderBy(kind => kind.Key), kind => $"{kind.Key}",
            (row, kind) => row.Grow().Show(kind.MinBy(unit => UnitHelper.GetUnitSortOrder(unit.unit_id))!.unit_id,
                kind.Sum(unit => unit.damaged + unit.dead), UnitPictures.RaceOf(side)));
    }

    void ShowDefences(BattleReport.BattleParticipant? side)
    {
        var traps = CountOf(side, "trap");
        trapsLabel.RefreshParams(Format(traps?.Survived), Format(traps?.Total));
        trapLosses.Show(Format(traps?.Wounded), Format(traps?.Dead));
        // Half a stone is rounded to the even number, on both sides of the subtraction.
        int? whole = side?.wall is null ? null : (int)MathF.Round(side.wall.startHp);
        int? left = side?.wall is null ? null : (int)MathF.Round(side.wall.currentHp);
        wallLabel.RefreshParams(Format(left), Format(whole), Format(left - whole));
    }

    static string Format(int? count) => count is { } known ? $"{known:N0}" : ValueUnknown;

    /// <summary>None when nobody knows: only a defender's army may stay in the dark.</summary>
    Count? CountOf(BattleReport.BattleParticipant? side, string category)
    {
        if (!isAttacker && side?.army is null) return null;
        var units = UnitsOf(side, category).ToArray();
        return new(units.Sum(unit => unit.amount), units.Sum(unit => unit.damaged), units.Sum(unit => unit.dead));
    }

    static IEnumerable<BattleReport.UnitStatus> UnitsOf(BattleReport.BattleParticipant? side, string category) =>
        (side?.army ?? []).SelectMany(army => army.units).Where(unit => unit.category == category);
}

/// <summary>So many wounded and so many dead, each with its sign.</summary>
public sealed class ReportLosses : View
{
    LocalizedLabel woundedLabel, deadLabel;

    protected override Component Build(Layout ui) => ui.Row(
    [
        ui.Icon("heal", 16), woundedLabel = ui.SmallValue(),
        ui.Icon("icon_trooped_killed", 16, Tone.Bad), deadLabel = ui.SmallValue(Tone.Bad),
    ], Grid.Half);

    public void Show(string wounded, string dead)
    {
        woundedLabel.RefreshExplicit(wounded);
        deadLabel.RefreshExplicit(dead);
    }
}

/// <summary>A kind of troops, and below it how many of it were lost.</summary>
public sealed class ReportLoss : View
{
    Picture icon;
    LocalizedLabel lostLabel;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Row([ui.Space(), icon = ui.Icon(size: 44), ui.Space()], 0),
        lostLabel = ui.SmallStrong(tone: Tone.Bad, align: Align.Centre),
    ], 0);

    public void Show(string unitId, int lost, string? race)
    {
        icon.Sprite = ResourceHandler.Instance.GetUnitIcon(UnitManager.Instance.GetUnitContent(unitId), race);
        lostLabel.RefreshExplicit($"{-lost:N0}");
    }
}

/// <summary>A hero, and below him what he learned.</summary>
public sealed class ReportHero : View
{
    HeroDisplay face;
    LocalizedLabel expLabel;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Row([ui.Space(), face = ui.Make(new HeroDisplay(56)), ui.Space()], 0),
        expLabel = ui.SmallStrong(tone: Tone.Good, align: Align.Centre),
    ]);

    /// <param name="hasFought">Whoever was only seen has learned nothing.</param>
    public void Show(BattleReport.Hero hero, bool hasFought = true)
    {
        face.Init(HeroManager.Instance.GetHeroContent(hero.hero_id)!, hero.rank, hero.grade);
        face.SetLevel(hero.lvl);
        expLabel.RefreshExplicit(hasFought ? $"+{hero.exp:N0}" : "");
    }
}
