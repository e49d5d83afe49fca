namespace Ostrevalde.Rules;

/// <summary>What a cancelled operation gives back. The share is a fraction, 0.5 for half.</summary>
public static class Refunds
{
    public static long OfBuildingOrResearch(long cost, float share) => (long)MathF.Ceiling(share * cost);

    public static long OfUnits(long cost, float share) => Numbers.HalfUp(share * cost);
}
