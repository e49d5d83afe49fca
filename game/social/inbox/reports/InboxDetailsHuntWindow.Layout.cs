using Ostrevalde.Game.KingdomView;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Social;

partial class InboxDetailsHuntWindow
{
    const float MonsterSize = 168;

    ModelPreviewer monsterModel;
    LocalizedLabel monsterName, health, damage, lost, lootHeading, experience;
    ProgressBar healthBar;
    Place monsterPosition, attackerPosition;
    Person attacker;
    Rows<BattleReportArmyUnitEntry> troops;
    Rows<ReportHero> heroes;
    Rows<LootEntry> loots;

    protected override Frame Build(Layout ui) => Build(ui, "text_inbox_type_report_monster",
    [
        page = ui.Column(
        [
            ui.Figure("text_hunt_completed", Tone.Bright, Align.Centre),
            ui.Row([Monster(ui).Fill(), Hunters(ui).Grow()], Grid.Gap).Grow(),
            ui.Row(
            [
                ui.Row([lootHeading = ui.Strong(tone: Tone.Bright), loots = ui.RowOf<LootEntry>()]),
                ui.Space(), experience = ui.Strong("text_report_exp", Tone.Good),
            ], Grid.Gap),
        ], Grid.Gap).Grow(),
    ]);

    Component Monster(Layout ui) => ui.PaperDeep(
    [
        monsterName = ui.Heading(align: Align.Centre),
        ui.Row([ui.Space(), monsterModel = ui.Model(MonsterSize), ui.Space()]),
        healthBar = ui.Meter(),
        health = ui.Body("text_hunt_health", align: Align.Centre),
        ui.Space(),
        monsterPosition = ui.WayTo(),
    ]);

    Component Hunters(Layout ui) => ui.Paper(
    [
        ui.Row([attacker = ui.Person().Grow(), attackerPosition = ui.WayTo()]),
        ui.Row([damage = ui.Strong("text_hunt_multiplier").Grow(), heroes = ui.RowOf<ReportHero>()]),
        lost = ui.Small("text_hunt_wounded"),
        ui.Scroll([troops = ui.Rows<BattleReportArmyUnitEntry>(Grid.Half)]),
    ]);
}
