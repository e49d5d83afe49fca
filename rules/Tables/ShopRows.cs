using Ostrevalde.Rules.Wire;

namespace Ostrevalde.Rules.Tables;

public record GuildShopData
{
    public int shop_place;
    public string item_id = "";
    public int guild_cost;
    public string shop_type = "";
    public int buy_max;
}

public record PremiumShopData
{
    public int shop_place;
    public string item_id = "";
    public int premium_cost;
    public string shop_type = "";
    public int buy_max;
}

public record BundleOverallData
{
    public string name = "", iap_id = "", iap_type = "";
    public int segment_id, tab_order;
    public bool life_time;
    public string? race;
    public string bundle_id = "";
    public float cost;
    public string type = "";
    public string? hero_id;
}

/// <summary>What a bundle holds; item and amount stand at the same place of their lists.</summary>
public record BundleData
{
    public string iap_id = "";
    public int hard, bonus_hard, hard_daily;
    public string? guild_gift_id;
    public string[]? soul;
    public int[]? soul_amount;
    public string[]? speedup;
    public int[]? speedup_amount;
    public string[]? resource;
    public int[]? resource_amount;
    public string[]? special;
    public int[]? special_amount;
    public string[]? combat;
    public int[]? combat_amount;
    public string[]? chest;
    public int[]? chest_amount;
    public string[]? item;
    public int[]? item_amount;

    public ItemStack[] ListItems() =>
    [
        .. Pair(soul, soul_amount), .. Pair(speedup, speedup_amount), .. Pair(resource, resource_amount),
        .. Pair(special, special_amount), .. Pair(combat, combat_amount), .. Pair(chest, chest_amount),
        .. Pair(item, item_amount),
    ];

    /// <summary>Nothing when a list is missing or shorter: nobody knows which amount belongs to which item then.</summary>
    static IEnumerable<ItemStack> Pair(string[]? ids, int[]? amounts) => ids is null || ids.Length != amounts?.Length
        ? []
        : ids.Zip(amounts).Where(pair => !string.IsNullOrEmpty(pair.First))
            .Select(pair => new ItemStack(pair.First, pair.Second));
}

public record GrowthOfferData
{
    public int order;
    public string building_type = "";
    public int building_lvl, hard_amount;
    public string icon_id = "";
}
