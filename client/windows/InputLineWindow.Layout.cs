namespace Ostrevalde.Client;

partial class InputLineWindow
{
    LocalizedLabel infoText, characterLimitLabel, errorLabel;
    TextField inputField;
    ActionButton submitButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "",
    [
        ui.Paper(
        [
            infoText = ui.Body(),
            inputField = ui.Field(OnEdit, lines: hasLines ? 4 : 1),
            ui.Row([errorLabel = ui.Small(tone: Tone.Bad).Grow(), characterLimitLabel = ui.SmallValue(Tone.Quiet)]),
        ]).Grow(),
        ui.Footer([submitButton = ui.Button(Green, "button_confirm", ActionSubmit).OnEnter(inputField)]),
    ]);
}
