using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Guilds;

namespace Ostrevalde.Server.Shop;

/// <summary>Something that was paid for with real money, and handed over.</summary>
sealed record Purchase(string Player, string Bundle, DateTime At);

static class Purchases
{
    /// <summary>Hands over what was paid for, and notes it in the same step: this happens once, or not at all.</summary>
    /// <param name="purchase">Its name in the books of the store that took the money.</param>
    public static PurchaseResponse Redeem(Call call, string purchase, string product)
    {
        var redeemed = call.World.Of<Purchase>();
        Refuse.If(redeemed.Look(purchase) is not null, "redeemed", ServerError.AlreadyAwarded);
        var bundle = Refuse.IfNull(Bundles.FindProduct(product), "product", ServerError.PurchaseInvalid);
        redeemed.Add(purchase, new(call.PlayerId!, bundle.iap_id, call.Now));
        Note(call.Player, bundle, call.Now);
        // A card gives nothing until it is claimed.
        if (bundle.iap_type == GameConstants.Store.TypeMonthlyOffer) return new();
        var goods = Bundles.GoodsOf(bundle.iap_id);
        return new()
        {
            items = Give(call.Player, goods.hard + goods.bonus_hard, goods),
            giftId = Treat(call, goods.guild_gift_id),
        };
    }

    /// <summary>The day's share of a monthly card.</summary>
    public static PurchaseResponse Claim(Call call, MonthlyCard card, string bundle)
    {
        card.Claim(call.Now + call.Player.Shop.Ahead);
        var goods = Bundles.GoodsOf(bundle);
        return new() { items = Give(call.Player, goods.hard_daily, goods) };
    }

    static void Note(Player player, BundleOverallData bundle, DateTime now)
    {
        var ledger = player.Shop;
        var time = now + ledger.Ahead;
        if (bundle.life_time)
        {
            Refuse.If(ledger.BoughtOnce.Contains(bundle.iap_id), "sold once", ServerError.AlreadyAwarded);
            ledger.BoughtOnce.Add(bundle.iap_id);
        }
        if (bundle.iap_type == GameConstants.Store.TypeGrowth) ledger.NextGrowth = 1;
        if (bundle.iap_type == GameConstants.Store.TypeHeroPack) ledger.Hired[bundle.iap_id] = HeroOffers.End(time);
        if (bundle.iap_id == GameConstants.Store.MonthlyOfferNormalId) ledger.HalfMoon.Renew(time);
        if (bundle.iap_id == GameConstants.Store.MonthlyOfferPremiumId) ledger.FullMoon.Renew(time);
    }

    static ItemStackResponse[] Give(Player player, int moonstones, BundleData goods)
    {
        ItemStack[] all = [new(GameConstants.HardCurrencyId, moonstones), .. goods.ListItems()];
        ItemStackResponse[] given =
            [.. all.Where(item => item.quantity > 0).Select(item => new ItemStackResponse(item.id, item.quantity))];
        player.GainLoot(given);
        return given;
    }

    /// <summary>All others in the guild get something too.</summary>
    static string? Treat(Call call, string? gift)
    {
        if (gift is null || call.World.Guilds.Find(call.Player.Guild) is not { } guild) return null;
        Gifts.GiveAll(call, guild, gift, "purchase", call.Player);
        return gift;
    }
}
