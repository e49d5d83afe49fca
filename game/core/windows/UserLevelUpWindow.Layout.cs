namespace Ostrevalde.Game.Core;

partial class UserLevelUpWindow
{
    LocalizedLabel levelFromDisplay, levelToDisplay, levelHeroDisplay;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Popup, "text_level_up_title",
    [
        ui.Paper(
        [
            ui.Row(
            [
                ui.Space(), levelFromDisplay = ui.Figure(tone: Tone.Quiet), ui.Icon(Signs.Arrow, 24, Tone.Good), levelToDisplay = ui.Figure(tone: Tone.Good), ui.Space(),
            ], Grid.Gap),
            levelHeroDisplay = ui.Body("text_level_up_heroes", align: Align.Centre),
        ]).Grow(),
        ui.Footer([ui.Button(Green, "button_okay", ButtonClose, name: "Okay")]),
    ]);
}
