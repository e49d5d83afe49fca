using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Store;

/// <summary>A row of the premium or the guild shop.</summary>
public sealed record StoreItemContent(int place, string id, ItemStack cost, ItemCategory category, int buyLimit = 99);

/// <summary>A bundle sold for real money.</summary>
public sealed class IAPData
{
    /// <summary>Our own id, and the one that the store of the platform knows.</summary>
    public string id = "", sku = "";
    public bool consumable;

    /// <summary>Shown when the platform's store names no price.</summary>
    public float referencePrice;
    public string iapType = "";

    /// <summary>The place of its category in the shop, and its own place there.</summary>
    public int segmentOrder, tabOrder;
    public string? reqRace;
    public bool isOneTime;
    public string? heroId;
    public int hardReward, hardBonusReward, hardRewardDaily;
    public string? bonusGuildChestReward;
    public ItemStack[] itemRewards = [];

    /// <summary>It holds Moonstones and nothing else, so their number stands in its title.</summary>
    public bool IsPurse => iapType == GameConstants.Store.TypeHard;

    /// <summary>What the player is shown in a list: Moonstones first, and last what the whole guild gets.</summary>
    /// <param name="days">A monthly card gives everything once a day.</param>
    public IEnumerable<ItemStack> ListRewards(int days)
    {
        var moonstones = IsPurse ? 0 : hardReward + hardBonusReward + hardRewardDaily * days;
        if (moonstones > 0) yield return new(GameConstants.HardCurrencyId, moonstones);
        foreach (var item in itemRewards) yield return item * days;
        if (!string.IsNullOrEmpty(bonusGuildChestReward)) yield return new(bonusGuildChestReward, 1);
    }
}

/// <summary>A reward of the growth offer, given when the building has reached the level.</summary>
public sealed record StoreGrowthOfferContent(int order, string requiredBuildingId, int requiredBuildingLvl,
    ItemStack reward, string iconId);
