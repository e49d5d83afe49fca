using System.Reflection;

namespace Ostrevalde.Server;

/// <summary>
/// A domain says in static methods called Map which routes it answers and which events it handles.
/// They are found here, so that a new domain is one folder and no entry anywhere else.
/// </summary>
static class Maps
{
    static readonly ILookup<Type, MethodInfo> all = typeof(Maps).Assembly.GetTypes().Where(type => type.IsClass)
        .Select(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly))
        .SelectMany(methods => methods)
        .Where(method => method.Name == "Map" && method.GetParameters().Length == 1)
        .ToLookup(method => method.GetParameters()[0].ParameterType);

    public static void Fill<T>(T target) where T : notnull
    {
        foreach (var map in all[typeof(T)]) map.Invoke(null, [target]);
    }
}
