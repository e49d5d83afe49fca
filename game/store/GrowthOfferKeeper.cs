using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Store;

/// <summary>A ladder of rewards for whoever has bought it: each step is earned by a building that has grown.</summary>
public sealed class GrowthOfferKeeper : Component
{
    /// <summary>The last step that was claimed, 0 for none; absent while the offer isn't bought.</summary>
    int? currentLevel;

    public static readonly Event ChangedEvent = new();

    /// <summary>The step, and what it gave.</summary>
    public static readonly Event<int, ItemStack> ClaimedEvent = new();

    /// <param name="progress">Towards the next step, from 0 to 1.</param>
    public sealed record GrowthOfferStatus(bool isActive, int currentLevel, bool hasNextLevel, float progress);

    public bool IsBought => currentLevel is not null;
    public int CurrentLevel => currentLevel ?? 0;
    public StoreGrowthOfferContent[] GetContent() => ContentHandler.Instance.storeContent.growthOfferLevels;
    public int GetMaxLevel() => GetContent().LastOrDefault()?.order ?? 0;
    public bool CanClaim() => GetProgress() >= 1;
    public GrowthOfferStatus GetStatus() => new(IsBought, CurrentLevel, currentLevel < GetMaxLevel(), GetProgress());

    /// <param name="level">The next one to claim.</param>
    public void SetNextLevel(int? level)
    {
        currentLevel = level - 1;
        ChangedEvent.Invoke();
    }

    public float GetProgress()
    {
        var current = Find(currentLevel);
        var next = Find(currentLevel + 1);
        if (next is null || (current is null && currentLevel != 0)) return 0;
        var level = BuildingManager.Instance.GetHighestBuildingLevel(next.requiredBuildingId);
        var (from, to) = (current?.requiredBuildingLvl ?? 0, next.requiredBuildingLvl);
        return level >= to ? 1 : from == to ? 0 : Math.Clamp((level - from) / (float)(to - from), 0, 1);
    }

    public void ClaimReward()
    {
        if (!CanClaim()) return;
        Ask(ServerMethods.Inventory.StoreClaimGrowth, answer =>
        {
            var reward = answer.ToStack();
            InventoryManager.Instance.AddItem(reward);
            currentLevel++;
            ClaimedEvent.Invoke(CurrentLevel, reward);
            ChangedEvent.Invoke();
        });
    }

    StoreGrowthOfferContent? Find(int? order) => Array.Find(GetContent(), level => level.order == order);
}
