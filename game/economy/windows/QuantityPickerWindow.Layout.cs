namespace Ostrevalde.Game.Economy;

partial class QuantityPickerWindow
{
    Item used;
    QuantityPicker picker;
    Component totalGroup, requiredGroup;
    Picture totalIcon, requiredIcon;
    LocalizedLabel totalText, requiredText;
    ActionButton acceptButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "",
    [
        ui.Paper(
        [
            ui.Row([ui.Space(), used = ui.Item(), ui.Space()]),
            picker = ui.Amount(ActionValueChanged),
            totalGroup = ui.Row([ui.Space(), totalIcon = ui.Icon(size: 32), totalText = ui.Strong(), ui.Space()]),
            requiredGroup = ui.Row([ui.Space(), requiredIcon = ui.Icon(size: 32), requiredText = ui.Value(), ui.Space()]),
        ]).Grow(),
        ui.Footer([ui.Button(Red, "button_cancel", ActionCancel),
            acceptButton = ui.Button(Green, "button_confirm", ActionAccept)]),
    ]);
}
