using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Tests.Devtools;

/// <summary>A page of the console, used by label, with a player at a real server.</summary>
public abstract class PageTest : PlayTest
{
    protected PageTest() => Play();

    protected GuiRecorder Open<T>() where T : DebugSubWindow, new() =>
        new(World.Stage.Object.Place("Page").Add(new T()).OnGUI);

    protected void StepUntilShown(GuiRecorder page, string text) =>
        StepUntil($"the page shows {text}", () => page.Shows(text));
}
