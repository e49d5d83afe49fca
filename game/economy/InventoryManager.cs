namespace Ostrevalde.Game.Economy;

/// <summary>One face for resources and items: what the player owns, pays and receives.</summary>
public sealed class InventoryManager : MonoSingleton<InventoryManager>
{
    public bool IsItemDefined(string? id) => false;
    public long GetItemQuantity(string id) => 0;
    public bool HasItem(ItemStack item) => false;
    public void AddItem(ItemStack item) { }
    public void RemoveItem(string id, long quantity) { }

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
