namespace Ostrevalde.Game.Devtools;

/// <summary>What there is only for developers. Without a call of <see cref="Open"/>, none of it exists.</summary>
public sealed class DeveloperTools : Component
{
    const Key ConsoleKey = Key.F12;

    static WindowController Windows => WindowController.Instance;

    public static void Open(World world)
    {
        RuntimeLog.Create();
        var tools = new SceneObject(nameof(DeveloperTools)) { SurvivesScenes = true };
        tools.Add(new DeveloperTools());
        tools.Add(new DebugGUI());
        world.Root.Place(tools);
        world.Stage.Object.Place(new Layout().Make(new ErrorReporter()).Object);
    }

    protected override void OnEnabled() => World.Input.KeyDown += Toggle;
    protected override void OnDisabled() => World.Input.KeyDown -= Toggle;

    static void Toggle(Key key)
    {
        if (key != ConsoleKey || !WindowController.HasInstance) return;
        if (Windows.IsOpen(Window.Type.Debug)) Windows.CloseAll(Window.Type.Debug);
        else Windows.Open(null, Window.Type.Debug);
    }
}
