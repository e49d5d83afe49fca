namespace Ostrevalde.Game.KingdomView;

partial class ArmyOwnDetailsWindow
{
    Rows<MarchingHero> heroes;
    Rows<ArmyEnemyTroopEntry> troops;
    LocalizedLabel heroNone;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "text_title_army",
    [
        heroes = ui.RowOf<MarchingHero>(), heroNone = ui.Body("text_army_no_heroes", Tone.Bright),
        ui.Paper([troops = ui.List<ArmyEnemyTroopEntry>("text_army_none")]).Grow(),
    ]);
}
