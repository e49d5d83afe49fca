
namespace Ostrevalde.Game.Town;

partial class OperationBusyWindow
{
    LocalizedLabel what;
    ProgressBar progress;
    ActionButton finishButton, requestButton, speedupButton;

    protected override Component Build(Layout ui) => ui.Frame(FrameSize.Popup, "text_operation_busy",
    [
        ui.Paper([what = ui.Strong(align: Align.Centre), progress = ui.Meter()]),
        ui.Footer(
        [
            requestButton = ui.Button(Blue, "text_button_help", ActionRequestHelp, "help"),
            speedupButton = ui.Button(Green, "text_button_speed_up", ActionSpeedup, "skip"),
            finishButton = ui.Price("text_operation_busy_finish", ActionFinish),
        ]),
    ]);
}
