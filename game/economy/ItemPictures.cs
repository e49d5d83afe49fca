namespace Ostrevalde.Game.Economy;

public static class ItemPictures
{
    extension(CommonResources)
    {
        public static Sprite? GetItemIcon(string? itemId) =>
            ResourceHandler.Instance.GetSprite(InventoryManager.Instance.GetItemContent(itemId)?.spriteId);

        /// <summary>The same, also for things that the tables don't know: souls
        /// and gear have pictures of their own.</summary>
        public static Sprite? GetItemPicture(string? itemId) =>
            CommonResources.GetItemIcon(itemId)
                ?? ResourceHandler.Instance.GetSprite("icon_" + itemId, defaultIfMissing: true);
    }
}
