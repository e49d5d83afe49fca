using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Shop;

/// <summary>What is sold for real money.</summary>
static class Bundles
{
    public static readonly BundleOverallData[] All = [.. Tables.Rows<BundleOverallData>("shop_bundle_overall")];

    static readonly Dictionary<string, BundleData> goods =
        Tables.Rows<BundleData>("shop_bundle").ToDictionary(row => row.iap_id);

    public static BundleData GoodsOf(string id) => goods[id];

    /// <param name="product">As the store calls it that took the money.</param>
    public static BundleOverallData? FindProduct(string product) => Array.Find(All, bundle => bundle.bundle_id == product);
}
