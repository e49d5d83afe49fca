namespace Ostrevalde.Game.Heroes;

partial class ChapterWindow
{
    ChapterLand land;
    LocalizedLabel chapterStarLabel, stageNameLabel, entriesLabel, reasonLabel;
    Stars stageStars;
    Rows<Item> rewards;
    Rows<StageEnemyDisplay> enemies;
    ActionButton buttonAttempt, buttonAuto;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Full, "text_chapter",
    [
        ui.Row([(land = ui.Make(new ChapterLand(Select))).Fill().Grow(3), Stage(ui).Fill().Grow()], Grid.Gap).Grow(),
    ]);

    Component Stage(Layout ui) => ui.Column(
    [
        ui.Paper(
        [
            ui.Row([stageNameLabel = ui.Heading("text_stage_name").Grow(), stageStars = ui.Make(new Stars(3, 24))]),
            ui.Scroll(
            [
                ui.Column([ui.Strong("text_stage_enemies"), enemies = ui.Rows<StageEnemyDisplay>()]),
                ui.Column([ui.Strong("text_stage_rewards"), rewards = ui.RowOf<Item>()]),
                entriesLabel = ui.Small("text_stage_entries"),
            ]),
            reasonLabel = ui.Strong(tone: Tone.Bad),
            ui.Row([ui.Icon("star"), chapterStarLabel = ui.Body("text_chapter_stars")]),
        ]).Grow(),
        buttonAuto = ui.Button(Blue, "label_stage_auto", ActionAuto, "skip"),
        buttonAttempt = ui.Button(Green, "text_stage_fight", ActionAttempt, "attack"),
    ], Grid.Unit);
}
