/*
 * Builds the start screen's controls and keeps those that the rest of Loader changes later. Build
 * assigns the fields while it nests the parts, so none of them may be used before it has run.
 */
namespace Ostrevalde.Game.Core;

partial class Loader
{
    LocalizedLabel accLabel, errorLabel;
    Component startGroup, workingGroup, errorWindow;
    ProgressBar workingProgress;
    ActionButton startButton, errorCloseButton;

    protected override Component Build(Layout ui)
    {
        var screen = ui.Column([ui.Space(), startGroup = StartGroup(ui), workingGroup = WorkingGroup(ui)], Grid.Gap);
        screen.Object.Ground = Ground.Night;
        screen.Object.Add(new StartPicture());
        screen.Object.Place(ErrorWindow(ui).Object);
        // The parts start hidden and are shown by different steps: Load shows the start group,
        // ShowWorking the progress and ShowError the message.
        startGroup.IsActive = workingGroup.IsActive = errorWindow.IsActive = false;
        return screen;
    }

    Component StartGroup(Layout ui) => ui.Column(
    [
        accLabel = ui.Heading(align: Align.Centre),
        ui.Row([ui.Space(), startButton = ui.Button(Gold, "text_loader_start", StartAction, name: "Start"), ui.Space()]),
    ]);

    Component WorkingGroup(Layout ui) => ui.Row([ui.Space(), (workingProgress = ui.Meter()).Grow(2), ui.Space()]);

    Component ErrorWindow(Layout ui)
    {
        errorWindow = ui.Night([errorLabel = ui.Body(align: Align.Centre), errorCloseButton = ui.Button(Blue, "button_okay", ActionErrorClose)], Grid.Gap);
        return errorWindow.Pinned(Pin.On(0.5f, 0.5f)).AtLeast(480, 0);
    }
}
