namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Inventory
    {
        public static readonly Method<ItemStackResponse, Nothing>
            StoreGuildBuy = new(901, POST, "/shop/guild/buy", RequestTag.Shop, 204),
            StoreHardBuy = new(902, POST, "/shop/premium/buy", RequestTag.Shop, 204);

        public static readonly Method<ItemStackResponse, UseItemResponse>
            UseItem = new(903, POST, "/backpack/use"),
            BuyAndUseItem = new(904, POST, "/shop/premium/buy-and-use", RequestTag.Shop);

        public static readonly Method<StoreStatusResponse> StoreLoadStatus = new(906, GET, "/shop");
        public static readonly Method<OfferGroupRequest, LimitedOfferResponse> StoreLoadOfferStatus =
            new(910, POST, "/shop/set/offer/group");

        public static readonly Method<RedeemRequest, PurchaseResponse> RedeemIAP =
            new(905, POST, "/purchase/finalize", RequestTag.Shop);
        public static readonly Method<ItemStackResponse> StoreClaimGrowth =
            new(907, POST, "/shop/claim/growth", RequestTag.Shop);
        public static readonly Method<PurchaseResponse>
            StoreClaimMonthlyPremium = new(908, POST, "/shop/claim/monthly/premium", RequestTag.Shop),
            StoreClaimMonthlyNormal = new(909, POST, "/shop/claim/monthly/normal", RequestTag.Shop);

        public static readonly Method<DebugTimeRequest, Nothing> DebugStoreTimeSkip =
            new(995, POST, "/debug/shop/time-change", status: 204);
        public static readonly Method<DebugRedeemRequest, PurchaseResponse> DebugRedeemIAP =
            new(998, POST, "/debug/purchase/finalize");
        public static readonly Method<Nothing>
            DebugStoreReset = new(996, POST, "/debug/shop/reset", status: 204),
            DebugClearItems = new(997, PUT, "/debug/backpack/clear", status: 204);
        public static readonly Method<ItemsRequest, Nothing> DebugSetItems = new(999, POST, "/debug/set/items", status: 204);
    }
}

/// <summary>Something owned, paid or won, as it travels.</summary>
public sealed record ItemStackResponse(string item_id = "", long amount = 0)
{
    public ItemStack ToStack() => new(item_id, amount);
}

/// <summary>How much there is of each from now on.</summary>
public sealed record ItemsRequest(ItemStackResponse[] itemList);

/// <summary>What came out of an item. Energy and the like stand among the items, under the names of their effects.</summary>
public sealed record UseItemResponse
{
    public ItemStackResponse[] items { get; init; } = [];
    public BuffResponse[] buffs { get; init; } = [];
}

/// <summary>The heroes on offer these days.</summary>
/// <param name="heroOffers">Bundles on sale; none while there are no such offers.</param>
public record LimitedOfferResponse(string heroGroup = "", DateTime? heroGroupResetTs = null,
    DateTime? heroOfferResetTs = null, string[]? heroOffers = null);

/// <summary>What the shop keeps for a player.</summary>
public sealed record StoreStatusResponse : LimitedOfferResponse
{
    /// <summary>The next step of the growth offer; none for who hasn't bought it.</summary>
    public int? growth_offer { get; init; }

    /// <summary>Bundles that are sold once, and were.</summary>
    public string[] lifetimePurchased { get; init; } = [];
    public MonthlyOfferStatusResponse? monthly_normal { get; init; }
    public MonthlyOfferStatusResponse? monthly_premium { get; init; }
}

public sealed record MonthlyOfferStatusResponse(DateTime activeUntil = default, DateTime lastClaimed = default,
    DateTime nextReset = default, bool claimedToday = false);

/// <summary>The group of players with whom offers are compared.</summary>
public sealed record OfferGroupRequest(string group);

/// <summary>Proves that something was paid for with real money.</summary>
/// <param name="purchase">Its name in the books of the store that took the money; no two have the same.</param>
/// <param name="product">What was bought, as that store calls it.</param>
public sealed record PurchaseReceipt(string purchase, string product);

public sealed record RedeemRequest(PurchaseReceipt receipt);

/// <summary>What a purchase or a card gives.</summary>
public sealed record PurchaseResponse
{
    public ItemStackResponse[] items { get; init; } = [];
    public Dictionary<string, double> resources { get; init; } = [];

    /// <summary>What the others in the guild get.</summary>
    public string? giftId { get; init; }
}

/// <param name="timeChange">In milliseconds.</param>
public sealed record DebugTimeRequest(long timeChange);

/// <summary>A purchase without a store.</summary>
/// <param name="bundleId">What is bought, as the store would call it.</param>
public sealed record DebugRedeemRequest(string bundleId, string purchaseToken);

/// <summary>How a player shortens a wait: to its end with premium currency, or with speed-up items.</summary>
public record SpeedUpRequest(bool? useHard = null, ItemStackResponse? speedup = null, ItemStackResponse[]? speedups = null);
