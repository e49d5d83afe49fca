namespace Ostrevalde.Game.Session;

partial class Loader
{
    const float BarWidth = 640, TopHeight = 200;

    Picture land;
    StartShade shade;
    LocalizedLabel accLabel, errorLabel;
    Component startGroup, workingGroup, errorWindow;
    ProgressBar workingProgress;
    ActionButton startButton, errorCloseButton, errorUpdateButton, errorAgainButton, errorAnewButton, errorYesButton,
        errorNoButton;

    protected override Component Build(Layout ui)
    {
        var title = new SceneObject("Title").Add(new Picture(Logo.Width, Logo.Height) { Sprite = Logo.Sprite })
            .AtLeast(0, TopHeight);
        var groups = ui.Column([startGroup = StartGroup(ui), workingGroup = WorkingGroup(ui)]).AtLeast(BarWidth, 0);
        var screen =
            ui.Column([title, ui.Space(), ui.Row([ui.Space(), groups, ui.Space()]).AtLeast(0, StartShade.Height)],
                gap: 0);
        screen.Object.Ground = Ground.Night;
        shade = screen.Object.Add(new StartShade());
        screen.Object.Place(ErrorWindow(ui).Object);
        land = ui.Backdrop();
        land.Object.Add(new Cover());
        land.IsActive = startGroup.IsActive = workingGroup.IsActive = errorWindow.IsActive = false;
        return ui.Layers([land, screen]);
    }

    Component StartGroup(Layout ui) =>
        ui.Row([accLabel = ui.Heading().Grow(),
            startButton = ui.Button(Gold, "text_loader_start", StartAction, name: "Start")], Grid.Gap);

    Component WorkingGroup(Layout ui)
    {
        workingProgress = ui.Meter();
        workingProgress.Fill = Kit.FillGold;
        return workingProgress;
    }

    Component ErrorWindow(Layout ui)
    {
        var text = ui.Paper([errorLabel = ui.Body(align: Align.Centre)]);
        var buttons = ui.Row(
        [
            ui.Space(), errorCloseButton = ui.Button(Blue, "button_okay", ActionErrorClose),
            errorUpdateButton = ui.Button(Gold, "text_loader_update", VersionManager.OpenUpdatePage, name: "ErrorUpdate"),
            errorAgainButton = ui.Button(Gold, "text_loader_again", ActionErrorAgain),
            // A double click answers one question, not the next one as well.
            errorAnewButton = ui.Button(Blue, "text_loader_begin", ActionErrorAnew).Toggling(),
            errorYesButton = ui.Button(Gold, "button_yes", ActionErrorYes, name: "ErrorYes"),
            errorNoButton = ui.Button(Blue, "button_no", ActionErrorNo, name: "ErrorNo").Toggling(), ui.Space(),
        ]);
        errorWindow = ui.Night([text, buttons], Grid.Gap).Pinned(Pin.On(0.5f, 0.5f));
        errorWindow.Rect.OwnWidth = BarWidth;
        return errorWindow;
    }
}
