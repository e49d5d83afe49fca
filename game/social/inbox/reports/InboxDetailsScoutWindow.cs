using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Town;
using Ostrevalde.Game.Troops;
using static Ostrevalde.Rules.Wire.InboxMessageDetailsScoutOffensive;
using Line = Ostrevalde.Game.Social.InboxReportGroup.Line;

namespace Ostrevalde.Game.Social;

/// <summary>What the player's scouts have seen behind another's wall. What they could only guess has a "~".</summary>
public partial class InboxDetailsScoutWindow : InboxMessageDetailsWindow
{
    protected override void Show(InboxMessage message)
    {
        if (ReadOrClose<InboxMessageDetailsScoutOffensive>() is not { } report) return;
        Title.RefreshExplicit(InboxTexts.TitleOf(message));
        ShowEnemy(report.enemy);
        var race = UnitPictures.RaceOf(report.enemy?.race, report.enemy?.avatar);
        ShowUnits(report.army, race, troops, troopsWounded);
        ShowUnits(report.trap, race, traps, trapsWounded);
        wall.Show(report.town?.wallHp is { amount: { } hitPoints } seen
            ? [new(LocalizationManager.GetText("text_scout_wall_entry"), Format(hitPoints, seen.estimated))] : []);
        buildings.Show((report.town?.buildings ?? []).Select(building => LineOfBuilding(building, race)));
        resources.Show((report.town?.resources ?? []).Select(LineOfResource));
        ShowHeroes(report.heroes ?? [], report.leader);
        ShowReinforcement(report.reinforce ?? []);
        var guests = report.garrison is { amount: > 0 } ? report.garrison : null;
        garrison.Show(guests is null ? [] : LinesOfGuests(guests), TotalOf(guests), guests?.heroes);
    }

    void ShowEnemy(ScoutedPlayer? enemy)
    {
        player.Show(enemy?.avatar ?? "", enemy?.name ?? "?", enemy?.guildTag,
            enemy is null ? "" : LocalizationHandler.GetMapLocationName(enemy.location.entity));
        position.Show(KingdomMapHelper.ConvertPoint(enemy?.location.kingdom, enemy?.location.xy));
    }

    static void ShowUnits(ArmyInfo? army, string? race, InboxReportGroup healthy, InboxReportGroup wounded)
    {
        healthy.Show(army?.amount is null ? [] : LinesOf(army, race), TotalOf(army));
        var hurt = army?.wounded ?? army?.damaged;
        wounded.Show(LinesOf(Sorted(hurt), race), hurt is null ? "" : Format(hurt.Values.Sum(unit => unit.amount), false));
    }

    void ShowHeroes(Hero[] seen, LeaderStatus? leader)
    {
        // Who saw nobody but the leader shows at least him.
        if (seen.Length == 0 && leader?.hero is { } alone) seen = [alone with { rank = 0, grade = "" }];
        var whereabouts = leader is { inCastle: true } ? "text_leader_in_castle" : "text_leader_away_castle";
        heroes.Show(leader is null ? [] : [new(LocalizationManager.GetText(whereabouts))], faces: seen);
    }

    void ShowReinforcement(ArmyInfo[] armies)
    {
        var total = Format(armies.Sum(army => army.amount ?? 0), armies.Any(army => army.estimated));
        reinforcement.Show(armies.SelectMany(LinesOfGuests), armies.Length == 0 ? "" : total);
    }

    static IEnumerable<Line> LinesOfGuests(ArmyInfo army) =>
        string.IsNullOrEmpty(army.playerName) ? LinesOf(army, army.playerRace)
            : [new(LocalizationManager.GetText("text_scout_owner", Markup.Literal(army.playerName))),
                .. LinesOf(army, army.playerRace)];

    /// <summary>Unit by unit if somebody has counted them, else by rough kinds.</summary>
    static IEnumerable<Line> LinesOf(ArmyInfo army, string? race)
    {
        var parts = army.troops ?? army.traps;
        return LinesOf(parts?.units is { } units ? Sorted(units) : parts?.types ?? [], race);
    }

    static IEnumerable<Line> LinesOf(IEnumerable<KeyValuePair<string, UnitInfo>> units, string? race) =>
        units.Select(unit => new Line(LocalizationHandler.GetUnitKindName(unit.Key),
            Format(unit.Value.amount, unit.Value.estimated), ResourceHandler.Instance.GetUnitKindIcon(unit.Key, race)));

    static IEnumerable<KeyValuePair<string, UnitInfo>> Sorted(Dictionary<string, UnitInfo>? units) =>
        (units ?? []).OrderBy(unit => UnitHelper.GetUnitSortOrder(unit.Key));

    static Line LineOfBuilding(KeyValuePair<string, int> building, string? race) =>
        new(LocalizationHandler.GetBuildingNameString(building.Key), $"{building.Value}",
            ResourceHandler.Instance.GetBuildingSprite(building.Key, race));

    static Line LineOfResource(KeyValuePair<string, float> resource) =>
        new(LocalizationHandler.GetItemName(resource.Key),
            (resource.Value >= 10_000 ? "~" : "") + GameFormatHelper.FormatLargeQuantity((long)resource.Value, 0),
            ResourceHandler.Instance.GetResourceIcon(resource.Key));

    static string TotalOf(ArmyInfo? army) => army?.amount is { } amount ? Format(amount, army.estimated) : "";
    static string Format(float amount, bool isEstimated) => $"{(isEstimated ? "~" : "")}{amount:N0}";
}
