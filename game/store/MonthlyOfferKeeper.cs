namespace Ostrevalde.Game.Store;

/// <summary>The monthly cards, whose reward can be claimed each day.</summary>
public sealed class MonthlyOfferKeeper
{
    public static readonly Event<MonthlyOfferType, ItemStack[]> ClaimedEvent = new();
}
