using Ostrevalde.Server.Items;

namespace Ostrevalde.Server.Shop;

static class ShopRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Inventory.StoreGuildBuy, BuyForGuildCoins);
        routes.On(ServerMethods.Inventory.StoreHardBuy, BuyPremium);
        routes.On(ServerMethods.Inventory.BuyAndUseItem, BuyAndUse);
    }

    static void BuyForGuildCoins(Call call, ItemStackResponse body)
    {
        Refuse.IfNoAmount(body.amount);
        Refuse.If(!Prices.GuildShop.TryGetValue(body.item_id, out var offer) || body.amount > offer.buy_max, "offer");
        call.Player.Pay(GameConstants.GuildCurrencyId, offer.guild_cost * body.amount);
        call.Player.Gain([new(body.item_id, body.amount)]);
    }

    static void BuyPremium(Call call, ItemStackResponse body)
    {
        PayPremium(call.Player, body);
        call.Player.Gain([new(body.item_id, body.amount)]);
    }

    // What is used at once never lies in the bag.
    static UseItemResponse BuyAndUse(Call call, ItemStackResponse body)
    {
        PayPremium(call.Player, body);
        return ItemUse.Apply(call, call.Player, body);
    }

    static void PayPremium(Player player, ItemStackResponse wanted)
    {
        Refuse.IfNoAmount(wanted.amount);
        Refuse.If(!Prices.Shop.TryGetValue(wanted.item_id, out var offer) || wanted.amount > offer.buy_max, "offer");
        player.Pay(GameConstants.HardCurrencyId, offer.premium_cost * wanted.amount);
    }
}
