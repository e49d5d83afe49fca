using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Shop;

/// <summary>What the shop remembers of a player.</summary>
sealed class Ledger
{
    static readonly GrowthOfferData[] ladder = [.. Tables.Rows<GrowthOfferData>("shop_growth")];

    /// <summary>How far the shop's clock is ahead for him. Only developers move it.</summary>
    public TimeSpan Ahead;

    /// <summary>Bundles that are sold once, and were.</summary>
    public List<string> BoughtOnce = [];

    /// <summary>The next step of the castle fund; none for who hasn't paid into it.</summary>
    public int? NextGrowth;

    public MonthlyCard HalfMoon = new(), FullMoon = new();

    /// <summary>Which heroes are on offer, and when.</summary>
    public string Group = HeroOffers.Groups[0];

    /// <summary>Heroes he has hired, with the end of their offer.</summary>
    public Dictionary<string, DateTime> Hired = [];

    /// <summary>What the castle has earned since the last step.</summary>
    public GrowthOfferData ClaimGrowth(Player player)
    {
        var step = Refuse.IfNull(Array.Find(ladder, step => step.order == NextGrowth), "no step");
        Refuse.If(player.Town.HighestLevel(step.building_type) < step.building_lvl, "building too low");
        NextGrowth++;
        return step;
    }

    /// <param name="now">By the world's clock, as the client has it.</param>
    public StoreStatusResponse ToWire(DateTime now) => new()
    {
        heroGroup = Group,
        heroGroupResetTs = Resets.NextWeekly(now + Ahead) - Ahead,
        heroOfferResetTs = HeroOffers.End(now + Ahead) - Ahead,
        heroOffers = [.. HeroOffers.At(now + Ahead, Group).Where(hero => Hired.GetValueOrDefault(hero) < now + Ahead)],
        growth_offer = NextGrowth,
        lifetimePurchased = [.. BoughtOnce],
        monthly_normal = HalfMoon.ToWire(now, Ahead),
        monthly_premium = FullMoon.ToWire(now, Ahead),
    };
}
