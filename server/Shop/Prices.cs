using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Shop;

static class Prices
{
    /// <summary>What premium currency buys, by item.</summary>
    public static readonly Dictionary<string, PremiumShopData> Shop = Tables.Rows<PremiumShopData>("shop_premium")
        .ToDictionary(row => row.item_id);

    /// <summary>What guild coins buy, by item.</summary>
    public static readonly Dictionary<string, GuildShopData> GuildShop = Tables.Rows<GuildShopData>("shop_guild")
        .ToDictionary(row => row.item_id);

    /// <summary>What time and goods cost in premium currency. Travel has
    /// speed-ups of its own, which don't count here.</summary>
    public static PremiumPrice Premium { get; } = new(
        Curve(from item in Tables.Rows<TimeskipData>("speedups_overall")
              where !item.speedup_travel_time && Shop.ContainsKey(item.item_id)
              select new PricePoint(item.speedup_time ?? 0, Shop[item.item_id].premium_cost)),
        GameConstants.ResourceIds.ToDictionary(resource => resource, Packs),
        item => Shop.GetValueOrDefault(item)?.premium_cost ?? 0);

    static IReadOnlyList<PricePoint> Packs(string resource) => Curve(
        from item in ItemTables.Gifts
        where item.Value.Id == resource && Shop.ContainsKey(item.Key)
        select new PricePoint(item.Value.Amount, Shop[item.Key].premium_cost));

    static IReadOnlyList<PricePoint> Curve(IEnumerable<PricePoint> points) => [.. points.OrderBy(point => point.Quantity)];
}
