namespace Ostrevalde.Rules;

/// <summary>Carts between mates.</summary>
public static class Supply
{
    /// <summary>What is left of all resources after the tax, which is rounded down for each of them.</summary>
    /// <param name="tax">As a share of 1.</param>
    public static long Arriving(IEnumerable<int> amounts, float tax) => amounts.Sum(amount => (long)Arriving(amount, tax));

    public static int Arriving(int amount, float tax) => amount - (int)MathF.Floor(tax * amount);
}
