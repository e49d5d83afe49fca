using System.Runtime.CompilerServices;

namespace Ostrevalde.Game.Devtools;

/// <summary>The scenes of a domain stand in its folder, in one of these.</summary>
public interface ISceneFile
{
    void Add();
}

/// <summary>Things to look at and to try: a window, a control or a map in a state that matters.</summary>
public static class Scenes
{
    static readonly SortedDictionary<string, (Action Open, string File)> all = new(StringComparer.Ordinal);
    static readonly HashSet<string> sheets = [];

    static Scenes()
    {
        foreach (var file in Domains.Create<ISceneFile>()) file.Add();
    }

    public static IEnumerable<string> Names => all.Keys;

    /// <summary>Each with the file that adds it. What it shows stands near by.</summary>
    public static IEnumerable<string> List => all.Select(scene => $"{scene.Key,-36} {scene.Value.File}");

    /// <summary>Those that a player sees, and whose layout must be right.</summary>
    public static IEnumerable<string> Played => all.Keys.Except(sheets);

    /// <param name="open">Fills the current world: <c>() =>
    /// Scenes.Show(thing)</c>, or opens a window as the game does.</param>
    public static void Add(string name, Action open, [CallerFilePath] string file = "") =>
        all.Add(name, (open, file[(file.LastIndexOf("/game/", StringComparison.Ordinal) + 1)..]));

    /// <summary>A collection for ourselves, which needs no careful layout.</summary>
    public static void AddSheet(string name, Action open, [CallerFilePath] string file = "")
    {
        sheets.Add(name);
        Add(name, open, file);
    }

    public static void Open(string name) => all[name].Open();

    /// <summary>Stands in the middle of the screen.</summary>
    public static void Show(SceneObject thing)
    {
        thing.Rect.Pin ??= Pin.On(0.5f, 0.5f);
        World.Current.Stage.Object.Place(thing);
    }
}
