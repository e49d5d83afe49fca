namespace Ostrevalde.Client;

partial class GenericPopupWindow
{
    LocalizedLabel description;
    Component buttons, ignoreOption;
    Toggle ignoreToggle;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Popup, "",
    [
        ui.Paper([description = ui.Body(align: Align.Centre).Grow()]).Grow(),
        ignoreOption = ui.Row([ui.Space(), ignoreToggle = ui.Toggle(ActionIgnoreToggle), ui.Body("text_do_not_ask_again"),
            ui.Space()]),
        buttons = ui.Cells([], Grid.Gap),
    ]);
}
