namespace Ostrevalde.Rules;

/// <summary>The only roundings of the game. Client and server must agree on each half.</summary>
public static class Numbers
{
    /// <summary>2.5 gives 3, -2.5 gives -2.</summary>
    public static int HalfUp(double value) => Truncate(Math.Floor(value) + (value - Math.Floor(value) >= 0.5 ? 1 : 0));

    /// <summary>2.5 gives 2, 3.5 gives 4; kept within an int.</summary>
    public static int HalfEven(double value) => Truncate(Math.Round(value, MidpointRounding.ToEven));

    /// <summary>Cuts toward zero and keeps within an int.</summary>
    public static int Truncate(double value) => (int)Math.Clamp(value, int.MinValue, int.MaxValue);

    /// <summary>Cuts toward zero and keeps within a long.</summary>
    public static long TruncateLong(double value) =>
        value >= long.MaxValue ? long.MaxValue : value <= long.MinValue ? long.MinValue : (long)value;

    /// <summary>100 and 5 % are 105; times 1.05 they would be a little less, and cut to 104.</summary>
    public static float Raise(float value, float percent) => value * (100 + percent) / 100;

    /// <summary>As somebody would guess it: 3456 gives 3500.</summary>
    public static int TwoDigits(int value)
    {
        var unit = 1;
        while (value / unit >= 100) unit *= 10;
        return HalfUp((double)value / unit) * unit;
    }

    public static int SecondsBetween(DateTime from, DateTime to) => HalfEven((to - from).TotalSeconds);
}
