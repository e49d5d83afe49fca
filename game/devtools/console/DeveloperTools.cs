using Ostrevalde.Game.Session;

namespace Ostrevalde.Game.Devtools;

/// <summary>What there is only for developers. Without a call of <see cref="Open"/>, none of it exists.</summary>
public sealed class DeveloperTools : Component
{
    const Key ConsoleKey = Key.F12;

    readonly LoaderDebug startPanel = new Layout().Make(new LoaderDebug());

    static WindowController Windows => WindowController.Instance;

    public static void Open(World world)
    {
        RuntimeLog.Create();
        var tools = new SceneObject(nameof(DeveloperTools)) { SurvivesScenes = true };
        tools.Add(new DeveloperTools());
        tools.Add(new DebugGUI());
        tools.Add(new MightChecker());
        tools.Add(new MissingLocaleCollector());
        tools.Add(new DebugRequestChanger());
        world.Root.Place(tools);
        world.Stage.Object.Place(new Layout().Make(new ErrorReporter()).Object);
        world.Stage.Object.Place(new Layout().Make(new FrameCounter()).Object);
    }

    protected override void OnCreated() => World.Stage.Object.Place(startPanel.Object);
    protected override void OnEnabled() => Follow(World.Input.KeyDown, Toggle);

    void Toggle(Key key)
    {
        if (key != ConsoleKey) return;
        if (Loader.Exists) startPanel.IsActive = !startPanel.IsActive;
        else if (!WindowController.HasInstance) return;
        else if (Windows.IsOpen(Window.Type.Debug)) Windows.CloseAll(Window.Type.Debug);
        else Windows.Open(null, Window.Type.Debug);
    }
}
