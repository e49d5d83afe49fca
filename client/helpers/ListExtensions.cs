using System.Diagnostics.CodeAnalysis;

namespace Ostrevalde.Client;

/// <summary>Questions to collections of every kind, and changes to lists.</summary>
public static class ListExtensions
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IReadOnlyCollection<T>? items) =>
        items is not { Count: > 0 };
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this T[]? items) => items is not { Length: > 0 };

    public static bool TrueForAny<T>(this IEnumerable<T>? items, Func<T, bool>? match) =>
        items is not null && match is not null && items.Any(match);

    /// <summary>The sum in the number type of the values.</summary>
    public static TNumber GetSum<T, TNumber>(this IEnumerable<T>? items, Func<T, TNumber> valueFilter)
        where TNumber : INumber<TNumber> =>
        (items ?? []).Aggregate(TNumber.Zero, (sum, item) => sum + valueFilter(item));

    public static List<TResult> GetFilteredList<T, TResult>(this List<T> list, Converter<T, TResult> filter) =>
        list.ConvertAll(filter);

    public static void RemoveCollection<T>(this List<T> list, IEnumerable<T> items)
    {
        foreach (var item in items.ToArray()) list.Remove(item);
    }

    public static T PopRandom<T>(this List<T> list)
    {
        var index = World.Current.Random.Next(list.Count);
        var item = list[index];
        list.RemoveAt(index);
        return item;
    }
}
