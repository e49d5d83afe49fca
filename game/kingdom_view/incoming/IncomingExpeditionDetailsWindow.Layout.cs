namespace Ostrevalde.Game.KingdomView;

partial class IncomingExpeditionDetailsWindow
{
    Person player;
    Place place;
    LocalizedLabel status, heroNone, shieldHint;
    ProgressBar travelBar;
    Component heroGroup;
    Rows<MarchingHero> heroes;
    Rows<ArmyEnemyTroopEntry> troops;
    ActionButton fortifyButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "text_title_attack",
    [
        ui.Paper([ui.Row([player = ui.Person().Grow(), place = ui.WayTo()]),
            ui.Row([status = ui.Small(), travelBar = ui.Meter().Grow()])], Grid.Unit),
        ui.Paper([ui.Scroll(
        [
            heroGroup = ui.Column([heroes = ui.RowOf<MarchingHero>(), heroNone = ui.Body("text_army_no_heroes")]),
            troops = ui.Rows<ArmyEnemyTroopEntry>(),
        ])]).Grow(),
        ui.Footer([fortifyButton = ui.Button(Green, "text_button_shield", ActionFortify, "buff_shield")],
            shieldHint = ui.Small("text_shield_hint", Tone.Bright)),
    ]);
}
