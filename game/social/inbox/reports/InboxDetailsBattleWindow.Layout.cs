using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Social;

partial class InboxDetailsBattleWindow
{
    ReportSide attackerSide, defenderSide;
    ReportArmy attackerArmy, defenderArmy;
    Ribbon ribbon;
    LocalizedLabel lootHeading, experience;
    BattleStory story;
    Component lootGroup;
    Rows<LootEntry> loots;

    protected override Frame Build(Layout ui) => Build(ui, "text_battle_report",
    [
        page = ui.Column(
        [
            ui.Row([attackerSide = ui.Make(new ReportSide(isAttacker: true)).Grow(), ribbon = ui.Ribbon(),
                defenderSide = ui.Make(new ReportSide(isAttacker: false)).Grow()], 12),
            story = ui.Make(new BattleStory()).Grow(),
            ui.Scroll([ui.Row([attackerArmy = ui.Make(new ReportArmy(isAttacker: true)).Grow(),
                defenderArmy = ui.Make(new ReportArmy(isAttacker: false)).Grow()])]).Grow(0),
            ui.Row(
            [
                lootGroup = ui.Row([lootHeading = ui.Strong(tone: Tone.Bright), loots = ui.RowOf<LootEntry>()], Grid.Gap),
                ui.Space(), experience = ui.Strong("text_report_exp", Tone.Good),
            ], Grid.Gap),
        ]).Grow(),
    ],
    [ui.Button(Blue, "text_report_full", ActionOpenReport, "stats")]);
}
