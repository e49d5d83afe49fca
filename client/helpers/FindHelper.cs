namespace Ostrevalde.Client;

/// <summary>Searches the current scene, hidden objects included.</summary>
public static class FindHelper
{
    public static SceneObject? FindByName(string name) =>
        World.Current.SceneRoots().Select(root => root.Find(name, evenInactive: true))
            .FirstOrDefault(found => found is not null);

    public static List<T> FindComponentsInScene<T>() where T : class
    {
        var found = new List<T>();
        foreach (var root in World.Current.SceneRoots()) Collect(root, found);
        return found;
    }

    static void Collect<T>(SceneObject thing, List<T> found) where T : class
    {
        foreach (var component in thing.Components)
            if (component is T match) found.Add(match);
        foreach (var child in thing.Children) Collect(child, found);
    }
}
