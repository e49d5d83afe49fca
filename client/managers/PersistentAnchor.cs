namespace Ostrevalde.Client;

/// <summary>The object under which all managers hang, so that they survive a change of scene.</summary>
public static class PersistentAnchor
{
    static SceneObject? anchor;

    public static SceneObject Get()
    {
        Create();
        return anchor!;
    }

    public static void Create()
    {
        if (anchor.IsAlive() && anchor.World == World.Current) return;
        anchor = World.Current.Root.Place("PersistentAnchor");
        anchor.SurvivesScenes = true;
    }

    /// <summary>Orders the managers by name, for whoever reads the scene.</summary>
    public static void Sort()
    {
        if (!anchor.IsAlive()) return;
        var ordered = anchor.Children.ToArray().OrderBy(thing => thing.Name, StringComparer.Ordinal).ToArray();
        for (var i = 0; i < ordered.Length; i++) anchor.Place(ordered[i], i);
    }
}

/// <summary>Runs the stepwise tasks of code that has no object of its own.</summary>
public sealed class StaticCoroutineAnchor : Component
{
    static StaticCoroutineAnchor? instance;

    public static StaticCoroutineAnchor Get()
    {
        if (!instance.IsAlive() || instance.Object.World != World.Current)
            instance = CreationHelper.SpawnScriptInstance<StaticCoroutineAnchor>(PersistentAnchor.Get());
        return instance;
    }
}
