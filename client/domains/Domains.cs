using System.Reflection;

namespace Ostrevalde.Client;

/// <summary>
/// All that the rest of the house must know of a domain, said in one file of its folder: who in it hears the server from
/// the start, its windows and how they behave beside others, its badges, what pops up when something happens there, and how
/// the server's refusals are worded.
/// </summary>
public interface IDomain
{
    void Describe();
}

/// <summary>Lets every domain describe itself, before anybody looks anything up.</summary>
public static class Domains
{
    static Domains()
    {
        foreach (var domain in Create<IDomain>()) domain.Describe();
    }

    /// <summary>The rooms of the client: this one and those that stand on it.</summary>
    public static IEnumerable<Assembly> Rooms =>
        AppDomain.CurrentDomain.GetAssemblies()
            .Where(room => room.GetName().Name is "Ostrevalde.Client" or "Ostrevalde.Game");

    /// <summary>Does nothing the second time.</summary>
    public static void Know() { }

    /// <summary>One of each class that keeps a domain's part of something that the whole game shares.</summary>
    public static IEnumerable<T> Create<T>() => Rooms.SelectMany(room => room.GetTypes())
        .Where(type => type.IsClass && !type.IsAbstract && type.IsAssignableTo(typeof(T)))
            .Select(type => (T)Activator.CreateInstance(type)!);
}
