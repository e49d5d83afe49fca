namespace Ostrevalde.Game.Core;

/// <summary>How to make a thing: rows of lists, models and effects are made anew from their template each time.</summary>
public sealed record Template(string Id, Func<SceneObject> Make);

/// <summary>All templates by id. The first one registered under an id stays.</summary>
public static class Templates
{
    static readonly Dictionary<string, Template> all = [];

    public static void Add(string id, Func<SceneObject> make) => all.TryAdd(id, new(id, make));
    public static Template? Find(string id) => all.GetValueOrDefault(id);
}
