using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Where the player finds what helps him: in his backpack, or where it can be bought.</summary>
static class Bag
{
    static InventoryManager Inventory => InventoryManager.Instance;

    public static InventoryWindow.Category CategoryFor(string useEffect) =>
        Inventory.GetItemsContentWithUseEffect(useEffect).Any(item => Inventory.GetItemQuantity(item.id) > 0)
            ? InventoryWindow.Category.Backpack : InventoryWindow.Category.Premium;
}
