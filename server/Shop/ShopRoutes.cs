using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Shop;

static class ShopRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.Player<Stack>(901, "POST /shop/guild/buy", BuyForGuildCoins);
        routes.Player<Stack>(902, "POST /shop/premium/buy", BuyPremium);
        routes.Player<Stack>(903, "POST /backpack/use", Use);
        routes.Player<Stack>(904, "POST /shop/premium/buy-and-use", BuyAndUse);
        routes.Player(905, "POST /purchase/finalize");
        routes.Player(906, "GET /shop", Status);
        routes.Player(907, "POST /shop/claim/growth");
        routes.Player(908, "POST /shop/claim/monthly/premium");
        routes.Player(909, "POST /shop/claim/monthly/normal");
        routes.Player<OfferGroup>(910, "POST /shop/set/offer/group", SetOfferGroup);
        routes.Debug(995, "POST /debug/shop/time-change");
        routes.Debug(996, "POST /debug/shop/reset");
        routes.Debug(997, "PUT /debug/backpack/clear");
        routes.Debug(998, "POST /debug/purchase/finalize");
        routes.Debug(999, "POST /debug/set/items");
    }

    record OfferGroup(string group);

    static Answer BuyForGuildCoins(Call call, Stack body)
    {
        Refuse.IfNoAmount(body.amount);
        Refuse.If(!Prices.GuildShop.TryGetValue(body.item_id, out var offer) || body.amount > offer.buy_max, "offer");
        call.Player.Pay("guild_coins", offer.guild_cost * body.amount);
        call.Player.Gain([new(body.item_id, body.amount)]);
        return Answer.Done;
    }

    static Answer BuyPremium(Call call, Stack body)
    {
        PayPremium(call.Player, body);
        call.Player.Gain([new(body.item_id, body.amount)]);
        return Answer.Done;
    }

    static Answer Use(Call call, Stack body)
    {
        Refuse.IfNoAmount(body.amount);
        call.Player.Pay(body.item_id, body.amount);
        return Answer.Ok(ItemUse.Apply(call, call.Player, body));
    }

    // What is used at once never lies in the bag.
    static Answer BuyAndUse(Call call, Stack body)
    {
        PayPremium(call.Player, body);
        return Answer.Ok(ItemUse.Apply(call, call.Player, body));
    }

    static void PayPremium(Player player, Stack wanted)
    {
        Refuse.IfNoAmount(wanted.amount);
        Refuse.If(!Prices.Shop.TryGetValue(wanted.item_id, out var offer) || wanted.amount > offer.buy_max, "offer");
        player.Pay("hard_currency", offer.premium_cost * wanted.amount);
    }

    static Answer Status(Call call)
    {
        var monthly = new { activeUntil = 0, lastClaimed = 0, nextReset = Resets.NextDaily(call.Now), claimedToday = false };
        return Answer.Ok(new { heroGroup = "", lifetimePurchased = Array.Empty<string>(), monthly_normal = monthly, monthly_premium = monthly });
    }

    static Answer SetOfferGroup(Call call, OfferGroup body) => Answer.Ok(new { heroGroup = body.group });
}
