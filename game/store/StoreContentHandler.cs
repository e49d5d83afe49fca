using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;
using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Game.Store;

/// <summary>What both shops sell, and the bundles sold for real money.</summary>
public sealed class StoreContentHandler : ContentPartHandler
{
    public const string GuildStoreTableName = "shop_guild", HardStoreTableName = "shop_premium",
        IAPOverallTableName = "shop_bundle_overall", IAPExtraTableName = "shop_bundle", ShopGrowthTableName = "shop_growth";

    public StoreItemContent[] guildItems = [], hardItems = [];
    public IAPData[] iaps = [];
    public StoreGrowthOfferContent[] growthOfferLevels = [];

    public override void PrepareContent()
    {
        var loaded = Load<GuildShopData>(GuildStoreTableName,
            rows => guildItems = GetKnown(rows.Select(row => new StoreItemContent(
                    row.shop_place, row.item_id, new(GameConstants.GuildCurrencyId, row.guild_cost),
                    ParseCategory(row.shop_type), row.buy_max))))
            && Load<PremiumShopData>(HardStoreTableName,
                rows => hardItems = GetKnown(rows.Select(row => new StoreItemContent(
                    row.shop_place, row.item_id, new(GameConstants.HardCurrencyId, row.premium_cost),
                    ParseCategory(row.shop_type), row.buy_max))))
            && Load<BundleOverallData>(IAPOverallTableName, rows => iaps = [.. rows.Select(CreateBundle)])
            && Load<BundleData>(IAPExtraTableName, rows => Array.ForEach(rows, SetRewards))
            && Load<GrowthOfferData>(ShopGrowthTableName,
                rows => growthOfferLevels = [.. rows.OrderBy(row => row.order).Select(row =>
                    new StoreGrowthOfferContent(row.order, row.building_type, row.building_lvl,
                        new(GameConstants.HardCurrencyId, row.hard_amount), row.icon_id))]);
        if (loaded)
            iaps = [.. iaps.Where(bundle => bundle.iapType != GameConstants.Store.TypeMonthlyOffer
                || bundle.id is GameConstants.Store.MonthlyOfferNormalId or GameConstants.Store.MonthlyOfferPremiumId)];
    }

    StoreItemContent[] GetKnown(IEnumerable<StoreItemContent> offers) =>
        [.. offers.Where(offer => ContentHandler.Instance.inventoryContent.IsItemDefined(offer.id))];

    static ItemCategory ParseCategory(string? type) => type switch
    {
        "special" => ItemCategory.Special,
        "resource" => ItemCategory.Resource,
        "speed_up" => ItemCategory.SpeedUp,
        "combat" => ItemCategory.Combat,
        "chest" => ItemCategory.Chest,
        _ => ItemCategory.None,
    };

    static IAPData CreateBundle(BundleOverallData row) => new()
    {
        id = row.iap_id,
        sku = row.bundle_id,
        consumable = row.type == "c",
        referencePrice = row.cost,
        iapType = row.iap_type,
        segmentOrder = row.segment_id,
        tabOrder = row.tab_order,
        reqRace = row.race,
        isOneTime = row.life_time,
        heroId = row.hero_id,
    };

    void SetRewards(BundleData row)
    {
        if (Array.Find(iaps, bundle => bundle.id == row.iap_id) is not { } bundle) return;

        bundle.hardReward = row.hard;
        bundle.hardBonusReward = row.bonus_hard;
        bundle.hardRewardDaily = row.hard_daily;
        bundle.bonusGuildChestReward = row.guild_gift_id;
        bundle.itemRewards = row.ListItems();
    }
}
