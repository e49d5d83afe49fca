namespace Ostrevalde.Server.Shop;

/// <summary>Offers, purchases with real money, and what they go on giving.</summary>
static class BundleRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Inventory.StoreLoadStatus, Status);
        routes.On(ServerMethods.Inventory.StoreLoadOfferStatus, JoinGroup);
        routes.On(ServerMethods.Inventory.RedeemIAP,
            (call, body) => Purchases.Redeem(call, body.receipt.purchase, body.receipt.product));
        routes.On(ServerMethods.Inventory.StoreClaimGrowth, ClaimGrowth);
        routes.On(ServerMethods.Inventory.StoreClaimMonthlyNormal,
            call => Purchases.Claim(call, call.Player.Shop.HalfMoon, GameConstants.Store.MonthlyOfferNormalId));
        routes.On(ServerMethods.Inventory.StoreClaimMonthlyPremium,
            call => Purchases.Claim(call, call.Player.Shop.FullMoon, GameConstants.Store.MonthlyOfferPremiumId));
        routes.On(ServerMethods.Inventory.DebugStoreTimeSkip, SkipTime);
        routes.On(ServerMethods.Inventory.DebugStoreReset, call => { call.Player.Shop = new(); });
        routes.On(ServerMethods.Inventory.DebugRedeemIAP,
            (call, body) => Purchases.Redeem(call, "debug " + body.purchaseToken, body.bundleId));
    }

    static StoreStatusResponse Status(Call call) => call.Player.Shop.ToWire(call.Now);

    static LimitedOfferResponse JoinGroup(Call call, OfferGroupRequest body)
    {
        if (HeroOffers.Groups.Contains(body.group)) call.Player.Shop.Group = body.group;
        return Status(call);
    }

    static ItemStackResponse ClaimGrowth(Call call)
    {
        var step = call.Player.Shop.ClaimGrowth(call.Player);
        var reward = new ItemStackResponse(GameConstants.HardCurrencyId, step.hard_amount);
        call.Player.GainLoot([reward]);
        return reward;
    }

    static void SkipTime(Call call, DebugTimeRequest body)
    {
        Refuse.If(Math.Abs(body.timeChange) > (long)TimeSpan.FromDays(3650).TotalMilliseconds, "time");
        call.Player.Shop.Ahead += TimeSpan.FromMilliseconds(body.timeChange);
    }
}
