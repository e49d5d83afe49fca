namespace Ostrevalde.Rules;

public readonly record struct PricePoint(int Quantity, long Price);

/// <summary>What time and goods cost in premium currency, read off the shop's own prices.</summary>
/// <param name="Time">Prices of seconds, by rising quantity.</param>
/// <param name="Resources">Prices of each resource, by rising quantity.</param>
/// <param name="ShopPrice">The price of one of any other item; 0 when the shop doesn't sell it.</param>
public sealed record PremiumPrice(IReadOnlyList<PricePoint> Time, IReadOnlyDictionary<string,
    IReadOnlyList<PricePoint>> Resources, Func<string, long> ShopPrice)
{
    /// <summary>The price of having something at once that costs these goods and this time. Nothing is free.</summary>
    public long Of(IEnumerable<KeyValuePair<string, long>> cost, long seconds)
    {
        var goods = cost.Sum(item => Resources.TryGetValue(item.Key, out var curve)
            ? On(curve, item.Value) : item.Value * ShopPrice(item.Key));
        return Math.Max(goods + (seconds >= 1 ? On(Time, seconds) : 0), 1);
    }

    /// <summary>Between two points along the line that joins them, outside in proportion to the nearest.</summary>
    public static long On(IReadOnlyList<PricePoint> curve, long quantity)
    {
        if (curve.Count == 0) return 0;
        if (quantity < curve[0].Quantity) return InProportion(curve[0], quantity);
        if (quantity >= curve[^1].Quantity) return InProportion(curve[^1], quantity);
        var next = 1;
        while (curve[next].Quantity <= quantity) next++;
        var (from, to) = (curve[next - 1], curve[next]);
        return RoundUp(from.Price
            + (float)(to.Price - from.Price) * (quantity - from.Quantity) / (to.Quantity - from.Quantity));
    }

    static long InProportion(PricePoint point, long quantity) =>
        point.Quantity == 0 ? point.Price : RoundUp((float)quantity / point.Quantity * point.Price);

    static long RoundUp(float price) => Numbers.Truncate(MathF.Ceiling(price));
}
