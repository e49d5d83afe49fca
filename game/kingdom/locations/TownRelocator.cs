using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Kingdom;

/// <summary>Moves the player's castle to another place.</summary>
public sealed class TownRelocator : Component
{
    public const string MigrationScrollId = GameConstants.ItemRelocatorMigrationId,
        RandomRelocatorId = GameConstants.ItemRelocatorRandomId;

    const int PriceLasts = 30;

    KingdomMapManager map = null!;
    RelocationInfo? cachedRelocationInfo;
    StepTask? arrival;

    /// <summary>The price of a way into another kingdom is known.</summary>
    public static readonly Event<KingdomMapPoint> RelocationInfoChanged = new();
    public static readonly Event<KingdomMapPoint> TownRelocatedEvent = new();

    static InventoryManager Inventory => InventoryManager.Instance;
    static RelocatorContent[] Relocators => ContentHandler.Instance.otherContent.relocators;

    /// <param name="scalingCost">So many scrolls.</param>
    /// <param name="possible">Whether the server would allow it.</param>
    public sealed record RelocationInfo(int kingdomId, ItemStack scalingCost, bool possible, DateTime receivedTime);

    /// <summary>For developers: moves without any item.</summary>
    public bool DebugMode { get; set; }

    public void Init(KingdomMapManager manager)
    {
        map = manager;
        map.Follow(UserManager.UserLoggedOutEvent, _ =>
        {
            cachedRelocationInfo = null;
            arrival?.Stop();
        });
    }

    /// <summary>Nobody moves while his armies are out, or before the castle stands where it went the last time.</summary>
    public bool CanRelocateTown() => map.GetOwnExpeditionCount() == 0 && arrival is not { IsRunning: true };
    public bool CanRandomlyRelocateTown() => CanRelocateTown() && Inventory.HasItem(RandomRelocatorId, 1);

    public string[] GetRelocatorItemIds() => [.. Relocators.Select(row => row.id)];
    public RelocatorContent? GetRelocatorItemContent(string itemId) => Array.Find(Relocators, row => row.id == itemId);

    public RelocatorContent? GetBestAvailableRelocatorItemContent(Predicate<RelocatorContent> suits)
    {
        var castle = BuildingManager.Instance.GetHighestBuildingLevel(BuildingId.Castle);
        return Array.Find(Relocators, row => suits(row) && Inventory.HasItem(row.id, 1) && row.maxCastleLevel >= castle
            && (row.expireDays == 0 || BuffManager.Instance.IsBuffActive(BuffId.StarterRelocator)));
    }

    /// <summary>Whether enemies are on their way who would find the castle gone.</summary>
    public bool WillRelocatingForceAttack() =>
        map.incomingExpeditions.Count > 0 && !BuffManager.Instance.IsBuffActive(BuffId.Shield);

    /// <summary>Into another kingdom it takes more scrolls for a larger castle.</summary>
    public bool HasScalableRelocationCost(string relocatorItemId, KingdomMapPoint target) =>
        target.kingdomId != map.MainMapId && relocatorItemId == MigrationScrollId;

    public bool HasRelocationInfo(KingdomMapPoint target) => GetRelocationInfo(target) is not null;

    public RelocationInfo? GetRelocationInfo(KingdomMapPoint target) =>
        cachedRelocationInfo is { } info && info.kingdomId == target.kingdomId
        && DateTimeUtils.GetSecondsBetweenDates(info.receivedTime, GameTime.UtcNow) < PriceLasts ? info : null;

    public void FetchRelocationInfo(int kingdomId, IntVector2 coords) =>
        Ask(ServerMethods.Town.RelocateCheck, new(Describe(new(kingdomId, coords))), answer =>
        {
            cachedRelocationInfo = new(kingdomId, new(MigrationScrollId, answer.cost), answer.possible, GameTime.UtcNow);
            RelocationInfoChanged.Invoke(new(kingdomId, coords));
        });

    /// <param name="mapPoint">None: somewhere.</param>
    public void RelocateTown(ItemStack relocatorItem, KingdomMapPoint? mapPoint = null)
    {
        if (!CanRelocateTown()) return;
        var request = new RelocateRequest(new(relocatorItem.id, relocatorItem.quantity),
            Describe(mapPoint ?? new(map.MainMapId, new())));
        Ask(DebugMode ? ServerMethods.Town.DebugRelocate : ServerMethods.Town.Relocate, request,
            answer => RelocateTownSucceeded(answer, relocatorItem));
    }

    void RelocateTownSucceeded(RelocateTownResponse answer, ItemStack relocatorItem)
    {
        Inventory.RemoveItem(relocatorItem);
        if (relocatorItem.id == GameConstants.ItemRelocatorStarterId)
            BuffManager.Instance.RemoveBuff(BuffId.StarterRelocator);
        map.SwitchMapBack();
        var place = new KingdomMapPoint(KingdomMapHelper.ConvertKingdomMapId(answer.kingdom), new(answer.xy));
        TownRelocatedEvent.Invoke(place);
        arrival = Run(WaitUntilCastleStands(place));
    }

    IEnumerator<Wait> WaitUntilCastleStands(KingdomMapPoint place)
    {
        yield return Wait.Until(() => map.CurrentMapId == place.kingdomId);
        yield return Wait.Until(() => map.GetLocation(place.coords)?.playerId == UserManager.Instance.UserId);
    }

    static NewLocation Describe(KingdomMapPoint place) =>
        new(KingdomMapHelper.ConvertKingdomMapId(place.kingdomId) ?? "", place.coords.ToArray());
}
