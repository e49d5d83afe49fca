namespace Ostrevalde.Client;

/// <summary>Makes scene objects. Something missing gives none and a line in the log.</summary>
public static class CreationHelper
{
    public static SceneObject? Spawn(string? id, string? name, SceneObject? parent, bool keepPosition = false)
    {
        if (string.IsNullOrEmpty(id)) return null;
        if (Templates.Find(id) is { } template) return Spawn(template, name, parent, keepPosition);
        LogError(id, "There is no such template.");
        return null;
    }

    /// <param name="keepPosition">The template's place is one in the world, not one relative to the parent.</param>
    public static SceneObject? Spawn(Template? template, string? name, SceneObject? parent, bool keepPosition = false)
    {
        if (template is null) return null;
        var thing = template.Make();
        if (!string.IsNullOrEmpty(name)) thing.Name = name;
        var position = thing.Transform.Position;
        var rotation = thing.Transform.Rotation;
        (parent ?? World.Current.Root).Place(thing);
        if (keepPosition)
        {
            thing.Transform.Position = position;
            thing.Transform.Rotation = rotation;
        }
        return thing;
    }

    public static T? Spawn<T>(string? id, string? name, SceneObject? parent, bool keepPosition = false)
        where T : Component =>
        Spawn(id, name, parent, keepPosition) is { } thing ? GetComponentFrom<T>(thing) : null;

    public static T? Spawn<T>(Template? template, string? name, SceneObject? parent, bool keepPosition = false)
        where T : Component =>
        Spawn(template, name, parent, keepPosition) is { } thing ? GetComponentFrom<T>(thing) : null;

    public static T? GetComponentFrom<T>(SceneObject thing) where T : Component
    {
        if (thing.Get<T>() is { } component) return component;
        LogError(thing.Name, $"It has no {typeof(T).Name}.");
        return null;
    }

    /// <summary>A new component on a new object that is named after it.</summary>
    public static T SpawnScriptInstance<T>(SceneObject anchor) where T : Component, new() =>
        anchor.Place(typeof(T).Name).Add<T>();

    static void LogError(string name, string body) => Log.Warning($"[{nameof(CreationHelper)}] {name}: {body}");
}
