using System.Diagnostics.CodeAnalysis;

namespace Ostrevalde.Client;

/// <summary>Searches and sums over arrays. A missing array counts as an empty one.</summary>
public static class ArrayExtensions
{
    public static T? GetRandom<T>(this T[]? array) =>
        array.IsNullOrEmpty() ? default : array[World.Current.Random.Next(array.Length)];

    /// <summary>Reorders in place, and leaves no element where it was.</summary>
    public static T[] Shuffle<T>(this T[] array)
    {
        for (var i = array.Length - 1; i > 0; i--) array.Swap(i, World.Current.Random.Next(i));
        return array;
    }

    public static void Swap<T>(this T[] array, int index1, int index2) =>
        (array[index1], array[index2]) = (array[index2], array[index1]);

    public static bool Contains<T>(this T[]? array, T item) => array.IndexOf(item) >= 0;
    public static int IndexOf<T>(this T[]? array, T element) => array is null ? -1 : Array.IndexOf(array, element);
    public static T? Find<T>(this T[]? array, Predicate<T> match) => array is null ? default : Array.Find(array, match);
    public static T? FindLast<T>(this T[]? array, Predicate<T> match) =>
        array is null ? default : Array.FindLast(array, match);
    public static int FindIndex<T>(this T[]? array, Predicate<T> match) =>
        array is null ? -1 : Array.FindIndex(array, match);
    public static int FindLastIndex<T>(this T[]? array, Predicate<T> match) =>
        array is null ? -1 : Array.FindLastIndex(array, match);
    public static T[] FindAll<T>(this T[]? array, Predicate<T> match) => array is null ? [] : Array.FindAll(array, match);
    public static bool TrueForAll<T>(this T[]? array, Predicate<T> match) => array is null || Array.TrueForAll(array, match);

    /// <summary>Turns each element into another; none is left out.</summary>
    [return: NotNullIfNotNull(nameof(array))]
    public static TResult[]? GetFilteredArray<T, TResult>(this T[]? array, Func<T, TResult> filter) =>
        array?.Select(filter).ToArray();

    public static int Count<T>(this T[] array, Func<T, bool> predicate, int startIndex = 0) =>
        array.Skip(startIndex).Count(predicate);

    public static bool IsSameAs<T>(this T[]? collection, T[]? otherCollection, Func<T, T, bool> equalityComparator)
    {
        if (collection is null || otherCollection is null || collection.Length != otherCollection.Length) return false;
        return !collection.Where((element, i) => !equalityComparator(element, otherCollection[i])).Any();
    }
}
