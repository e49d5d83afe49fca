namespace Ostrevalde.Client;

/// <summary>How to make a thing: rows of lists, models and effects are made anew from their template each time.</summary>
public sealed record Template(string Id, Func<SceneObject> Make);

/// <summary>A domain's templates of things that are no rows: models and effects.</summary>
public interface ITemplateFile
{
    void Add();
}

/// <summary>All templates by id. The first one registered under an id stays.</summary>
public static class Templates
{
    static readonly Dictionary<string, Template> all = [];

    static Templates()
    {
        foreach (var file in Domains.Create<ITemplateFile>()) file.Add();
    }

    public static void Add(string id, Func<SceneObject> make) => all.TryAdd(id, new(id, make));
    public static Template? Find(string id) => all.GetValueOrDefault(id);
}
