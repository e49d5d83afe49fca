namespace Ostrevalde.Game.Tutorial;

/// <summary>A control to point at, by its name. It is found again when its list was built anew.</summary>
/// <param name="path">Its name, or with one above it: "Row/Button".</param>
public sealed class TutorialTarget(string path)
{
    SceneObject? found;

    /// <summary>Its place on the canvas; none while it doesn't show.</summary>
    public SKRect? GetPlace()
    {
        if (!found.IsAlive() || !found.IsRunning) found = Find();
        // What has just appeared is placed at the end of its first frame.
        return found?.Rect is { Width: > 0 } rect ? rect.OnCanvas() : null;
    }

    public void Press() => found?.Get<Button>()?.Press();

    // What lies further down in a list comes into view.
    SceneObject? Find()
    {
        if (World.Current.Stage.FindShown(path) is not { } control) return null;
        foreach (var view in ScrollView.Around(control)) view.Show(control);
        return control;
    }
}
