namespace Ostrevalde.Game.Economy;

partial class PricedEditWindow
{
    LocalizedLabel infoText, errorLabel;
    TextField inputField;
    Component okaySign, workingSign, errorSign;
    ActionButton submitButton, buyButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "",
    [
        ui.Paper(
        [
            infoText = ui.Body(),
            ui.Row([inputField = Field(ui).Grow(), okaySign = ui.Icon("check", 32, Tone.Good),
                workingSign = ui.Wheel(32), errorSign = ui.Icon("wrong", 32, Tone.Bad)]),
            errorLabel = ui.Small(tone: Tone.Bad),
        ]).Grow(),
        ui.Footer([submitButton = ui.Button(Green, "button_confirm", ActionSubmit),
            buyButton = ui.Price("text_button_buy", ActionSubmit, "Buy")]),
    ]);

    TextField Field(Layout ui)
    {
        var field = ui.Field(OnEdit);
        field.Ended = OnEditEnd;
        return field;
    }
}
