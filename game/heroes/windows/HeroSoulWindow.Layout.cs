namespace Ostrevalde.Game.Heroes;

partial class HeroSoulWindow
{
    HeroDisplay heroDisplay;
    LocalizedLabel heroNameLabel, soulsLabel;
    ProgressBar soulBar;
    ActionButton storeButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "text_hero_soul_title",
    [
        ui.Paper(
        [
            ui.Row(
            [
                heroDisplay = ui.Make(new HeroDisplay()),
                ui.Column([heroNameLabel = ui.Heading(), soulBar = ui.Meter(),
                    soulsLabel = ui.Small("text_hero_souls")]).Grow(),
            ], Grid.Gap),
            ui.Body("text_hero_soul_find"),
        ]).Grow(),
        ui.Footer([storeButton = ui.Button(Gold, "text_button_shop", ActionStore, "store"),
            ui.Button(Blue, "text_hud_campaign", ActionCampaign, "attack")]),
    ]);
}
