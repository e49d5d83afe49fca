namespace Ostrevalde.Client;

/// <summary>What runs and how long it still takes. Help and speed-up share one place.</summary>
public sealed class Running(Action cancel, Action help, Action speedUp) : View
{
    LocalizedLabel what;
    ProgressBar meter;
    ActionButton helpButton, speedUpButton;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Paper([what = ui.Heading(), meter = ui.Meter()]),
        ui.Footer(
        [
            ui.Button(Red, "text_button_stop", cancel, name: "Cancel"),
            helpButton = ui.Button(Blue, "text_button_help", help, "help", name: "RequestHelp"),
            speedUpButton = ui.Button(Green, "text_button_speed_up", speedUp, "skip", name: "SpeedUp"),
        ]),
    ], gap: Grid.Gap);

    public void Show(string text, float progress, string timeLeft, bool canAskForHelp, bool canHurry = true)
    {
        what.RefreshExplicit(text);
        meter.Progress = progress;
        meter.Label.RefreshExplicit(timeLeft);
        helpButton.IsActive = canAskForHelp;
        speedUpButton.IsActive = !canAskForHelp;
        helpButton.IsInteractable = speedUpButton.IsInteractable = canHurry;
    }
}

public sealed partial class Layout
{
    public Running Running(Action cancel, Action help, Action speedUp) => Make(new Running(cancel, help, speedUp));
}
