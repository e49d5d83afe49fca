namespace Ostrevalde.Client;

public enum PrintDir { Horizontal, Vertical }

/// <summary>Collections as text, for people who look for a fault.</summary>
public static class PrintableExtensions
{
    public static string ToPrintableString<T>(this IEnumerable<T>? collection, PrintDir dir = PrintDir.Horizontal) =>
        collection.ToPrintableString(ToString, dir);

    public static string ToPrintableString<T>(this IEnumerable<T>? collection, Func<T, object?> func,
        PrintDir dir = PrintDir.Horizontal)
    {
        if (collection is null) return "<nullCollection>";
        var (opening, separator, ending) = dir == PrintDir.Horizontal ? ("{ ", ", ", " }") : ("{\n  ", ",\n  ", "\n}");
        var text = string.Join(separator, collection.Select(item => ToString(func(item))));
        return text.Length == 0 ? "{}" : opening + text + ending;
    }

    public static string ToString<T>(T item) => item?.ToString() ?? "null";
}
