namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Inventory
    {
        public static readonly Method<ItemStackResponse, Nothing>
            StoreGuildBuy = new(901, POST, "/shop/guild/buy", status: 204),
            StoreHardBuy = new(902, POST, "/shop/premium/buy", status: 204);

        public static readonly Method<ItemStackResponse, UseItemResponse>
            UseItem = new(903, POST, "/backpack/use"),
            BuyAndUseItem = new(904, POST, "/shop/premium/buy-and-use");

        public static readonly Method<StoreStatusResponse> StoreLoadStatus = new(906, GET, "/shop");

        public static readonly Method
            RedeemIAP = new(905, POST, "/purchase/finalize"),
            StoreClaimGrowth = new(907, POST, "/shop/claim/growth"),
            StoreClaimMonthlyPremium = new(908, POST, "/shop/claim/monthly/premium"),
            StoreClaimMonthlyNormal = new(909, POST, "/shop/claim/monthly/normal"),
            StoreLoadOfferStatus = new(910, POST, "/shop/set/offer/group"),
            DebugStoreTimeSkip = new(995, POST, "/debug/shop/time-change"),
            DebugStoreReset = new(996, POST, "/debug/shop/reset"),
            DebugRedeemIAP = new(998, POST, "/debug/purchase/finalize");

        public static readonly Method<Nothing> DebugClearItems = new(997, PUT, "/debug/backpack/clear", status: 204);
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

/// <summary>How a player shortens a wait: to its end with premium currency, or with speed-up items.</summary>
public record SpeedUpRequest(bool? useHard = null, ItemStackResponse? speedup = null, ItemStackResponse[]? speedups = null);
