using System.Globalization;

namespace Ostrevalde.Client;

/// <summary>Reads numbers that people wrote, with a point or a comma.</summary>
public static class ParseHelper
{
    static readonly NumberFormatInfo
        floatPeriodNumberInfo = NumberFormatInfo.InvariantInfo,
        floatCommaNumberInfo = new() { NumberDecimalSeparator = "," };

    public static bool TryParse(string? val, out float parsedVal) =>
        float.TryParse(val, NumberStyles.Float, floatPeriodNumberInfo, out parsedVal)
            || float.TryParse(val, NumberStyles.Float, floatCommaNumberInfo, out parsedVal);

    public static bool IsNumeric(string? val) => TryParse(val, out _);
}
