namespace Ostrevalde.Game.Session;

partial class OptionsWindow
{
    Slider soundEffects, music, quality;
    Toggle soundEffectsDisplay, musicDisplay, batterySaverDisplay, spendConfirmationsDisplay;
    ActionButton linkButton;
    LocalizedLabel linkLabel;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "text_options",
    [
        ui.Paper([ui.Scroll(
        [
            ui.Card([ui.Cells([ui.Body("text_options_sounds"), soundEffects = ui.Slider(ActionSetVolumeSoundEffects)])
                .Grow(),
                soundEffectsDisplay = ui.Toggle(_ => ActionToggleSoundEffects())]),
            ui.Card([ui.Cells([ui.Body("text_options_music"), music = ui.Slider(ActionSetVolumeMusic)]).Grow(),
                musicDisplay = ui.Toggle(_ => ActionToggleMusic())]),
            ui.Card([ui.Cells([ui.Body("text_options_quality"), quality = ui.Slider(ActionQualityChanged)]).Grow()]),
            ui.Card([ui.Body("text_options_battery").Grow(),
                batterySaverDisplay = ui.Toggle(_ => ActionToggleBatterySaver())]),
            ui.Card([ui.Body("text_options_spending").Grow(),
                spendConfirmationsDisplay = ui.Toggle(_ => ActionToggleSpendConfirmations())]),
        ], gap: Grid.Unit)]).Grow(),
        ui.Footer([linkButton = ui.Button(Blue, "text_options_link", ActionLinkFacebook)], info: linkLabel = ui.Body()),
    ]);
}
