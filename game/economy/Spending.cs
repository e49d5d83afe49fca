using Ostrevalde.Game.Store;

namespace Ostrevalde.Game.Economy;

public static class Spending
{
    extension(CommonActions)
    {
        /// <summary>Runs the action if the player can pay and, where he wants to be
        /// asked, agrees. The action itself spends.</summary>
        public static void AttemptCurrencySpend(Window? origin, ItemStack? cost, Action action)
        {
            if (cost is null || InventoryManager.Instance.HasItem(cost))
                CommonWindows.ShowCurrencySpendConfirmation(origin, cost, action);
            else if (cost.id == GameConstants.HardCurrencyId) CommonWindows.ShowCantAffordHard(origin);
            else CommonWindows.ShowCantAfford(origin);
        }
    }

    extension(CommonWindows)
    {
        public static void ShowCantAffordHard(Window? origin) => CommonWindows.Open(origin, new()
        {
            descriptionId = "text_not_enough_hard",
            actionList = [new("button_cancel", style: Red), ShopWindow.ButtonTo(origin, GameConstants.Store.TypeHard)],
        });
    }
}
