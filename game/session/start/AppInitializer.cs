namespace Ostrevalde.Game.Session;

/// <summary>What happens once in every run, before anything is shown or asked.</summary>
public static class AppInitializer
{
    public static bool Initialized { get; private set; }

    /// <summary>For the main screen, which may be there before the managers.</summary>
    public static void RunWhenInitialized(this Component component, Action action) => component.Run(AwaitInit(action));

    public static IEnumerator<Wait> Init()
    {
        if (Initialized) yield break;
        CommandLineArgumentChecker.Check();
        ServerManager.Init();
        Managers.Create();
        ApplyOptions();
        Initialized = true;
        yield return Wait.Frame;
    }

    static IEnumerator<Wait> AwaitInit(Action action)
    {
        if (!Initialized) yield return Wait.Until(() => Initialized);
        action();
    }

    static void ApplyOptions()
    {
        var host = World.Current.Host;
        host.FramesPerSecond = AppOptions.FramesPerSecond;
        if (host.Quality != AppOptions.QualitySetting) host.Quality = AppOptions.QualitySetting;
    }
}

/// <summary>Several players on one computer start the game with "-debugid" and a word of their own.</summary>
public static class CommandLineArgumentChecker
{
    public static void Check()
    {
        var arguments = World.Current.Host.Arguments;
        var last = arguments.Zip(arguments.Skip(1)).LastOrDefault(pair => pair.First == "-debugid").Second;
        if (!string.IsNullOrEmpty(last)) SaveManager.KeySuffix = last;
    }
}
