namespace Ostrevalde.Client;

partial class GenericResponseErrorWindow
{
    LocalizedLabel description, errorCodeLabel;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Popup, "",
    [
        ui.Paper([description = ui.Body(align: Align.Centre), errorCodeLabel = ui.Small(align: Align.Centre)]).Grow(),
        ui.Cells([ui.Button(Blue, "text_button_copy", ActionCopyErrorCode), ui.Button(Green, "button_okay", ButtonClose)],
            Grid.Gap),
    ]);
}
