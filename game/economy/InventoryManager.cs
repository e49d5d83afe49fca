using Ostrevalde.Game.Content;

namespace Ostrevalde.Game.Economy;

/// <summary>One face for all that the player owns, pays and receives: resources lie in
/// the stockpiles, everything else in the backpack.</summary>
/// <remarks>It changes only what the client knows. Managers call it after the server has accepted the action.</remarks>
public sealed class InventoryManager : MonoSingleton<InventoryManager>
{
    readonly Dictionary<string, ItemContent> itemsDict = [];

    static BackpackManager Backpack => BackpackManager.Instance;
    static GameResourceManager Resources => GameResourceManager.Instance;

    public bool IsResource(string id) => Resources.IsResource(id);
    public long GetItemQuantity(string itemId) => IsResource(itemId) ? Resources.Get(itemId) : Backpack.GetQuantity(itemId);
    public bool HasItem(string itemId, long quantity) =>
        IsResource(itemId) ? Resources.Has(itemId, quantity) : Backpack.Has(itemId, quantity);
    public bool HasItem(ItemStack stack) => HasItem(stack.id, stack.quantity);
    public bool HasItems(IEnumerable<ItemStack> stacks) => stacks.All(HasItem);
    public bool HasItems(CategorizedItemGroup group) =>
        Resources.Has(group.resourceItems) && Backpack.Has(group.backpackItems);
    public List<string> GetContainedItemIds() => Backpack.GetContainedIds();

    public bool IsItemDefined(string? itemId) => itemId is not null && (IsResource(itemId) || itemsDict.ContainsKey(itemId));
    public ItemContent? GetItemContent(string? itemId) => itemId is null ? null : itemsDict.GetValueOrDefault(itemId);
    public ItemContent GetItemContentOrDefault(string? itemId) => GetItemContent(itemId) ?? itemsDict["item_invalid"];

    public ItemContent[] GetItemsContentWithUseEffect(string effectId) =>
        GetItemsContentWithUseEffect(effect => effect.id == effectId);

    public ItemContent[] GetItemsContentWithUseEffect(Func<ItemContent.UseEffect, bool> predicate) =>
        [.. itemsDict.Values.Where(item => item.usable && item.useEffects.Any(predicate))];

    public CategorizedItemGroup GetCategorizedGroup(IEnumerable<ItemStack> stacks)
    {
        var kinds = stacks.ToLookup(stack => IsResource(stack.id));
        return new([.. kinds[false]], [.. kinds[true]]);
    }

    /// <summary>Rewards land whole, even above the capacity.</summary>
    public void AddItem(string itemId, long quantity)
    {
        if (IsResource(itemId)) Resources.Add(itemId, quantity, allowOverflow: true);
        else Backpack.Add(itemId, quantity);
    }

    public void AddItem(ItemStack stack) => AddItem(stack.id, stack.quantity);

    public void AddItems(IEnumerable<ItemStack> stacks)
    {
        foreach (var stack in stacks) AddItem(stack);
    }

    public void AddItems(CategorizedItemGroup group, bool allowResourceOverflow)
    {
        if (group.resourceItems.Count > 0) Resources.Add(group.resourceItems, allowResourceOverflow);
        if (group.backpackItems.Count > 0) Backpack.Add(group.backpackItems);
    }

    public void RemoveItem(string itemId, long quantity)
    {
        if (IsResource(itemId)) Resources.Remove(itemId, quantity);
        else Backpack.Remove(itemId, quantity);
    }

    public void RemoveItem(ItemStack stack) => RemoveItem(stack.id, stack.quantity);

    public void RemoveItems(IEnumerable<ItemStack> stacks)
    {
        foreach (var stack in stacks) RemoveItem(stack);
    }

    public void RemoveItems(CategorizedItemGroup group)
    {
        if (group.resourceItems.Count > 0) Resources.Remove(group.resourceItems);
        if (group.backpackItems.Count > 0) Backpack.Remove(group.backpackItems);
    }

    /// <summary>
    /// Takes what the server has taken. A price in premium currency falls with the time that is left, and with what is learned
    /// while the answer is on its way, so only the server knows it.
    /// </summary>
    public void Spend(ItemStack[] paid)
    {
        RemoveItems(paid);
        if (paid is [{ id: GameConstants.HardCurrencyId }, ..]) Backpack.LoadBackpack();
    }

    protected override void Init() => Follow(ContentHandler.ContentUpdatedEvent, RefreshItems);

    void RefreshItems()
    {
        itemsDict.Clear();
        foreach (var item in ContentHandler.Instance.inventoryContent.items) itemsDict[item.id] = item;
    }
}
