namespace Ostrevalde.Game.Heroes;

partial class HeroGearWindow
{
    Item itemDisplay;
    LocalizedLabel itemLabel, stateLabel;
    Rows<SimpleStatEntry> stats;
    Component stageGroup;
    LocalizedLabel stageEmptyGroup;
    StageMiniDisplay[] miniDisplays;
    ActionButton equipButton;

    protected override Frame Build(Layout ui)
    {
        miniDisplays = [.. Enumerable.Range(0, 3).Select(_ => ui.Make(new StageMiniDisplay()))];
        return ui.Frame(FrameSize.Medium, "text_hero_gear_title",
        [
            ui.Paper(
            [
                ui.Row([itemDisplay = ui.Item(), ui.Column([itemLabel = ui.Heading(), stateLabel = ui.Small()], 0).Grow()],
                    Grid.Gap),
                stats = ui.GridRows<SimpleStatEntry>(),
                stageGroup = ui.Column([ui.Strong("text_hero_gear_stages"),
                    stageEmptyGroup = ui.Body("text_hero_gear_no_stage", Tone.Quiet), ui.Cells([.. miniDisplays])]),
            ]).Grow(),
            ui.Footer([equipButton = ui.Button(Green, "text_hero_equip", ActionEquip, "armour")]),
        ]);
    }
}
