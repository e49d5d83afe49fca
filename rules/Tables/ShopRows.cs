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
}

public record GrowthOfferData
{
    public int order;
    public string building_type = "";
    public int building_lvl, hard_amount;
    public string icon_id = "";
}
