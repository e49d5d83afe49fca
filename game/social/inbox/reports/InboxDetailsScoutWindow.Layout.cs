using Ostrevalde.Game.KingdomView;

namespace Ostrevalde.Game.Social;

partial class InboxDetailsScoutWindow
{
    Person player;
    Place position;

    /// <summary>The tutorial points at it.</summary>
    protected InboxReportGroup troops { get; private set; }
    InboxReportGroup troopsWounded, traps, trapsWounded, wall, buildings, resources, heroes, reinforcement, garrison;

    protected override Frame Build(Layout ui) => Build(ui, "text_inbox_type_report_scout_attacker",
    [
        ui.Paper([page = ui.Column(
        [
            ui.Row([player = ui.Person().Grow(), position = ui.WayTo()]),
            ui.Scroll([ui.Row([Half(Army(ui)), Half(Town(ui))], Grid.Gap)]),
        ], Grid.Gap).Grow()]).Grow(),
    ]);

    Component Army(Layout ui) => ui.Column(
    [
        troops = Group(ui, "text_troops"), troopsWounded = Group(ui, "text_care_troop_wounded"),
        traps = Group(ui, "text_traps"), trapsWounded = Group(ui, "text_care_trap_wounded"),
        heroes = Group(ui, "text_heroes"),
        reinforcement = Group(ui, "text_reinforcement"), garrison = Group(ui, "text_garrison_army"),
    ]);

    Component Town(Layout ui) => ui.Column(
    [
        wall = Group(ui, "text_scout_wall"), resources = Group(ui, "text_resource"),
        buildings = Group(ui, "text_scout_buildings"),
    ]);

    static Component Half(Component column)
    {
        column.Rect.OwnWidth = 0;
        return column.Fill().Grow();
    }

    static InboxReportGroup Group(Layout ui, string headingId) => ui.Make(new InboxReportGroup(headingId));
}
