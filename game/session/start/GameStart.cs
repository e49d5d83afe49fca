using Ostrevalde.Game.Main;
using Ostrevalde.Game.Town;
using Ostrevalde.Game.Tutorial;

namespace Ostrevalde.Game.Session;

/// <summary>The two scenes of the game, and the way into the first one.</summary>
public static class GameStart
{
    public static void Begin(World world)
    {
        world.Scenes[GameConstants.SceneNameLoader] = OpenStart;
        world.Scenes[GameConstants.SceneNameMain] = OpenMain;
        world.LoadScene(GameConstants.SceneNameLoader);
    }

    static void OpenStart(World world) => Loader.Create();

    static void OpenMain(World world)
    {
        MainScreen.Build(world);
        CreationHelper.SpawnScriptInstance<RestartHandler>(world.Root);
        CreationHelper.SpawnScriptInstance<MenuInitializer>(world.Root);
    }
}

/// <summary>Opens what the player sees first, once there is a session.</summary>
public sealed class MenuInitializer : Component
{
    static WindowController Windows => WindowController.Instance;

    protected override void OnFirstEnabled() => Run(Begin());

    IEnumerator<Wait> Begin()
    {
        // The game may also start right here, without a start screen so far.
        if (!Loader.Exists && !Loader.WasUsed) Loader.Create();
        // Usually there is one already: then no picture is lost with a screen that shows nothing.
        while (!SessionInitializer.HasInstance || !SessionInitializer.Instance.IsSessionStarted) yield return Wait.Frame;
        Windows.EscapeButtonEnabled = true;
        OpenMap();
        // Whoever is logged out may begin anew without leaving the program.
        Follow(SessionInitializer.SessionStartedEvent, OpenMap);
    }

    static void OpenMap()
    {
        if (UserManager.Instance.IsTutorialUser) StartTutorial();
        // Behind the start screen lay a town without a castle.
        else if (Windows.IsOpen(Window.Type.TownMap))
            ((TownMapPane)Windows.GetReferencedWindow(Window.Type.TownMap)).controller.RestartCameraPosition();
        else if (!Windows.IsOpen(Window.Type.KingdomMap)) Windows.ForceOpen(null, Window.Type.TownMap);
    }

    static void StartTutorial()
    {
        TutorialManager.Instance.Initialize();
        TutorialController.Instance.Initialize();
        TutorialController.Instance.HandleTutorial();
    }
}
