namespace Ostrevalde.Client;

public static class GameFormatHelper
{
    static readonly string[] suffixes = [" K", " M", " B", " T"], formatsPerDecimalDigits = ["0", "0.#", "0.##", "0.###"];

    /// <summary>
    /// Shortens amounts from ten thousand on. What is left out is cut, so that nobody seems to have more than he has.
    /// </summary>
    public static string FormatLargeQuantity(long quantity, int decimalDigits)
    {
        if (quantity < 10000) return $"{quantity:N0}";
        var value = quantity / 1000m;
        var unit = 0;
        for (; value >= 1000 && unit < suffixes.Length - 1; unit++) value /= 1000;
        if (decimalDigits is < 0 or > 3) decimalDigits = 3;
        return Math.Round(value, decimalDigits, MidpointRounding.ToZero)
            .ToString(formatsPerDecimalDigits[decimalDigits]) + suffixes[unit];
    }

    /// <summary>With four digits at most, for narrow places.</summary>
    public static string FormatLargeQuantity(long quantity) =>
        FormatLargeQuantity(quantity, $"{quantity}".Length % 3 == 0 ? 1 : 2);

    /// <summary>For signs with room for two digits.</summary>
    public static string FormatSmallCount(int count) => count > 99 ? "99+" : $"{count}";

    public static string FormatPlayerName(string name, string? guildTag) =>
        string.IsNullOrEmpty(guildTag) ? name : $"[{guildTag}] {name}";
}
