using Ostrevalde.Game.Content;
using Ostrevalde.Game.Guild;

namespace Ostrevalde.Game.Economy;

/// <summary>Everything that the player owns and that is no resource. The server sends it
/// whole; between that, accepted changes are applied here.</summary>
public sealed class BackpackManager : MonoSingleton<BackpackManager>, IStepped
{
    readonly Dictionary<string, long> items = [];

    /// <summary>What the server sent and the tables don't know: neither counted nor usable.</summary>
    readonly Dictionary<string, long> invalidItems = [];
    bool changed;

    /// <summary>At most once in a frame.</summary>
    public static readonly Event ChangedEvent = new();

    public long GetQuantity(string itemId) => items.GetValueOrDefault(itemId);
    public bool Has(string itemId, long quantity) => quantity <= 0 || GetQuantity(itemId) >= quantity;
    public bool Has(ItemStack stack) => Has(stack.id, stack.quantity);
    public bool Has(List<ItemStack> stacks) => stacks.TrueForAll(Has);
    public List<string> GetContainedIds() => [.. items.Keys];
    public List<string> GetContainedInvalidIds() => [.. invalidItems.Keys];

    public void Add(string itemId, long quantity) => ChangeItemBy(itemId, quantity);
    public void Add(ItemStack stack) => Add(stack.id, stack.quantity);
    public void Add(List<ItemStack> stacks) => stacks.ForEach(Add);
    public void Remove(string itemId, long quantity) => ChangeItemBy(itemId, -quantity);
    public void Remove(ItemStack stack) => Remove(stack.id, stack.quantity);
    public void Remove(List<ItemStack> stacks) => stacks.ForEach(Remove);
    public void MarkChanged() => changed = true;

    public void LoadBackpack() => UserManager.Instance.LoadUserInfo();

    public void DebugSetItems(ItemStackResponse[] newItems) =>
        Cheat(ServerMethods.Inventory.DebugSetItems, new(newItems), LoadBackpack);
    public void DebugClearItems() => Cheat(ServerMethods.Inventory.DebugClearItems, LoadBackpack);

    public void Step()
    {
        if (!changed) return;
        ChangedEvent.Invoke();
        changed = false;
    }

    protected override void Init()
    {
        if (UserManager.Instance.GetCachedUserInfo() is { } known) Replace(known);
        Follow(UserManager.UserInfoRefreshedEvent, Replace);
        Follow(UserManager.UserLoggedOutEvent, Clear);
        Follow([GuildManager.OwnGuildEditedEvent, ServerMessageHandler.ReconnectedEvent], LoadBackpack);
    }

    void ChangeItemBy(string itemId, long delta)
    {
        changed = true;
        var left = GetQuantity(itemId) + delta;
        if (left > 0) items[itemId] = left;
        else items.Remove(itemId);
    }

    void Clear()
    {
        changed = true;
        items.Clear();
        invalidItems.Clear();
    }

    void Replace(UserOwn user)
    {
        Clear();
        var content = ContentHandler.Instance.inventoryContent;
        foreach (var item in user.backpack ?? [])
            if (MathfHelper.ClampToLong(item.amount) is > 0 and var quantity)
                (content.IsItemDefined(item.item_id) ? items : invalidItems)[item.item_id] = quantity;
    }
}
