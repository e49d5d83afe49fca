namespace Ostrevalde.Client;

/// <summary>
/// Those that hear the server from the start. Each domain names its own; all others are made when they are needed.
/// </summary>
public static class Managers
{
    static readonly List<Action> all = [];

    static Managers() => Domains.Know();

    public static void Add(params ReadOnlySpan<Action> create) => all.AddRange(create);

    public static void Create()
    {
        foreach (var create in all) create();
    }
}
