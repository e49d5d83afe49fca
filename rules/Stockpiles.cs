namespace Ostrevalde.Rules;

/// <summary>How the five resources grow and are spent. Amounts are exact; what a player sees is their whole part.</summary>
public static class Stockpiles
{
    /// <summary>Production stops at the capacity without taking what lies above it; upkeep stops at 0.</summary>
    public static double After(float seconds, double amount, double capacity, float production, long upkeep)
    {
        var gain = (double)((production - upkeep) * seconds) / 3600;
        return amount + Math.Max(-amount, Math.Min(gain, Math.Max(capacity - amount, 0)));
    }

    /// <summary>A gain without overflow fills at most to the capacity. Changes are
    /// single precision, as the client counts them.</summary>
    public static double Change(double amount, float change, double capacity, bool overflow)
    {
        var gain = change > 0 && !overflow ? Math.Min(change, Math.Max(capacity - amount, 0)) : change;
        return Math.Max(amount + gain, 0);
    }
}
