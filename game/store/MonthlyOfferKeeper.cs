namespace Ostrevalde.Game.Store;

/// <summary>The monthly cards, whose reward can be claimed each day.</summary>
public sealed class MonthlyOfferKeeper
{
    public static event Action<MonthlyOfferType, ItemStack[]>? ClaimedEvent;
}
