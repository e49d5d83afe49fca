namespace Ostrevalde.Server.Shop;

/// <summary>Heroes who can be hired for a few days, one after the other.</summary>
static class HeroOffers
{
    const int Days = 2;

    /// <summary>Each group meets them in another order.</summary>
    public static readonly string[] Groups = ["A", "B"];

    static readonly string[] heroes =
    [
        .. Bundles.All.Where(bundle => bundle.iap_type == GameConstants.Store.TypeHeroPack).Select(bundle => bundle.iap_id),
    ];

    public static string[] At(DateTime now, string group) =>
        [heroes[(DayOf(now) / Days + Array.IndexOf(Groups, group)) % heroes.Length]];

    public static DateTime End(DateTime now) => Resets.LastDaily(now).AddDays(Days - DayOf(now) % Days);

    static int DayOf(DateTime now) => (Resets.LastDaily(now) - DateTime.UnixEpoch).Days;
}
