namespace Ostrevalde.Client;

public static class EnumFlagExtensions
{
    public static bool IsFlagSet<T>(this T value, T flag) where T : struct, Enum => value.HasFlag(flag);

    /// <summary>The defined values that make up a value; combined ones are preferred to their parts.</summary>
    public static IEnumerable<T> GetFlags<T>(this T value) where T : struct, Enum => value.GetFlags(Enum.GetValues<T>());
    public static IEnumerable<T> GetIndividualFlags<T>(this T value) where T : struct, Enum =>
        value.GetFlags([.. GetFlagValues<T>()]);

    public static IEnumerable<T> GetFlags<T>(this T value, T[] values) where T : struct, Enum
    {
        var remaining = ToNumber(value);
        if (remaining == 0) return values.Take(1).Where(first => ToNumber(first) == 0);
        var found = new Stack<T>();
        foreach (var part in values.Reverse()
            .Where(part => ToNumber(part) is not 0 and var bits && (remaining & bits) == bits))
        {
            found.Push(part);
            remaining -= ToNumber(part);
        }
        return remaining == 0 ? found : [];
    }

    /// <summary>The defined values that are a single bit.</summary>
    public static IEnumerable<T> GetFlagValues<T>() where T : struct, Enum =>
        Enum.GetValues<T>().Where(value => ulong.IsPow2(ToNumber(value)));

    static ulong ToNumber<T>(T value) where T : struct, Enum => Convert.ToUInt64(value);
}
