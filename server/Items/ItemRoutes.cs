using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Items;

static class ItemRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Inventory.UseItem, Use);
        routes.On(ServerMethods.Inventory.DebugClearItems, Clear);
        routes.On(ServerMethods.Inventory.DebugSetItems, SetItems);
    }

    static UseItemResponse Use(Call call, ItemStackResponse body)
    {
        Refuse.IfNoAmount(body.amount);
        call.Player.Pay(body.item_id, body.amount);
        return ItemUse.Apply(call, call.Player, body);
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
