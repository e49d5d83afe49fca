namespace Ostrevalde.Game.Economy;

/// <summary>Shows the player what he has just been given.</summary>
public static class RewardPopup
{
    public static void Show(ItemStack[] items) => Show("text_items_claimed", items);

    public static void Show(string titleId, ItemStack[] items)
    {
        SoundHandler.Instance.PlayOnce("reward");
        WindowController.Instance.ForceOpen(null, Window.Type.ItemPopup, data: new ItemPopupWindow.Data(titleId, items));
    }
}
