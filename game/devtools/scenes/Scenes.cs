namespace Ostrevalde.Game.Devtools;

/// <summary>The scenes of a domain stand in its folder, in one of these.</summary>
public interface ISceneFile
{
    void Add();
}

/// <summary>Things to look at and to try: a window, a control or a map in a state that matters.</summary>
public static class Scenes
{
    static readonly SortedDictionary<string, Action> all = new(StringComparer.Ordinal);
    static readonly HashSet<string> sheets = [];

    static Scenes()
    {
        foreach (var file in Domains.Create<ISceneFile>()) file.Add();
    }

    public static IEnumerable<string> Names => all.Keys;

    /// <summary>Those that a player sees, and whose layout must be right.</summary>
    public static IEnumerable<string> Played => all.Keys.Except(sheets);

    /// <param name="open">Fills the current world: <c>() =>
    /// Scenes.Show(thing)</c>, or opens a window as the game does.</param>
    public static void Add(string name, Action open) => all.Add(name, open);

    /// <summary>A collection for ourselves, which needs no careful layout.</summary>
    public static void AddSheet(string name, Action open)
    {
        sheets.Add(name);
        Add(name, open);
    }

    public static void Open(string name) => all[name]();

    /// <summary>Stands in the middle of the screen.</summary>
    public static void Show(SceneObject thing)
    {
        thing.Rect.Pin ??= Pin.On(0.5f, 0.5f);
        World.Current.Stage.Object.Place(thing);
    }
}
