using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Ostrevalde.Client;

/// <summary>Lets a second game begin in the same program, as tests and tours do.</summary>
public static class Singletons
{
    static readonly (FieldInfo Field, object? Value)[] beginning =
        [.. Types().SelectMany(Fields).Select(field => (field, field.GetValue(null)))];

    /// <summary>Every event of the client.</summary>
    public static readonly INews[] Events =
        [.. Types().SelectMany(StaticFields).Where(field => field.FieldType.IsAssignableTo(typeof(INews)))
            .Select(field => (INews)field.GetValue(null)!)];

    /// <summary>
    /// Puts every static field of the client back to what it was at the first call: managers, events, remembered choices.
    /// Readonly ones stay, so they may hold registries and events, never state.
    /// </summary>
    public static void Reset()
    {
        foreach (var (field, value) in beginning) field.SetValue(null, Renew(value));
        foreach (var news in Events) news.Clear();
    }

    static object? Renew(object? value) =>
        value is IEnumerable and not string && value.GetType().GetConstructor([]) is { } create
            ? create.Invoke(null) : value;

    static IEnumerable<System.Type> Types()
    {
        var all = Domains.Rooms.SelectMany(room => room.GetTypes()).ToArray();
        return all.Where(type => !type.IsGenericTypeDefinition).Concat(all.SelectMany(GenericBases)).Distinct();
    }

    // The static fields of a generic base, as that of the managers, exist once for each class made from it.
    static IEnumerable<System.Type> GenericBases(System.Type type)
    {
        for (var above = type.BaseType; above is not null; above = above.BaseType)
            if (above.IsConstructedGenericType && !above.ContainsGenericParameters
                && Domains.Rooms.Contains(above.Assembly)) yield return above;
    }

    static IEnumerable<FieldInfo> Fields(System.Type type)
    {
        var changing = StaticFields(type).Where(field => !field.IsInitOnly && !field.IsLiteral).ToArray();
        if (changing.Length > 0) RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        return changing;
    }

    static FieldInfo[] StaticFields(System.Type type) => type.ContainsGenericParameters
        ? [] : type.GetFields(
            BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly);
}
