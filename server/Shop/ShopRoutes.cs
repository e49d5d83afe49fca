using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Shop;

static class ShopRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Inventory.StoreGuildBuy, BuyForGuildCoins);
        routes.On(ServerMethods.Inventory.StoreHardBuy, BuyPremium);
        routes.On(ServerMethods.Inventory.UseItem, Use);
        routes.On(ServerMethods.Inventory.BuyAndUseItem, BuyAndUse);
        routes.On(ServerMethods.Inventory.DebugClearItems, Clear);
        routes.On(ServerMethods.Inventory.DebugSetItems, SetItems);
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

    static UseItemResponse Use(Call call, ItemStackResponse body)
    {
        Refuse.IfNoAmount(body.amount);
        call.Player.Pay(body.item_id, body.amount);
        return ItemUse.Apply(call, call.Player, body);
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

    static void Clear(Call call)
    {
        call.Player.Backpack.Clear();
    }

    static void SetItems(Call call, ItemsRequest body)
    {
        var backpack = call.Player.Backpack;
        var known = Tables.Rows<ItemData>("list_items").Select(item => item.item_id).Concat(backpack.Keys);
        Refuse.If(body.itemList.ExceptBy(known, item => item.item_id).Any(), "item");
        foreach (var item in body.itemList)
        {
            if (item.amount > 0) backpack[item.item_id] = item.amount;
            else backpack.Remove(item.item_id);
        }
    }
}
