using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Heroes;

partial class HeroExpWindow
{
    HeroDisplay heroDisplay;
    LocalizedLabel levelLabel, expLabel;
    ProgressBar expBar;
    Rows<ItemEntry> items;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "text_hero_exp_title",
    [
        ui.Paper(
        [
            ui.Row(
            [
                heroDisplay = ui.Make(new HeroDisplay()),
                ui.Column(
                [
                    ui.Row([levelLabel = ui.Heading("text_hero_level").Grow(), expLabel = ui.SmallValue(Tone.Quiet)]),
                    expBar = ui.Meter(),
                ]).Grow(),
            ], Grid.Gap),
            items = ui.List<ItemEntry>("text_hero_exp_none"),
        ]).Grow(),
    ]);
}
