namespace Ostrevalde.Game.Economy;

public static class ItemPictures
{
    extension(CommonResources)
    {
        public static Sprite? GetItemIcon(string? itemId) => ResourceHandler.Instance.GetSprite(InventoryManager.Instance.GetItemContent(itemId)?.spriteId);
    }
}
