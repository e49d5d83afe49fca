using Ostrevalde.Game.Economy;
using static Ostrevalde.Client.ResponseErrorDisplayer.DisplayType;

namespace Ostrevalde.Game.Store;

/// <summary>Shop and offers.</summary>
sealed class StoreDomain : IDomain
{
    public void Describe()
    {
        Managers.Add(StoreManager.Create, IAPManager.Create);

        WindowTable.Add(Window.Type.Shop, WindowRules.Full with { Stays = true }, () => new ShopWindow());
        WindowTable.Add(Window.Type.MonthlyOfferDetails, WindowRules.Small, () => new MonthlyDetailsWindow());

        Notices.Add(StoreManager.IAPRedeemSucceededEvent,
            (_, _) => CommonWindows.Tell(null, "text_redeem_iap_title", "text_redeem_iap_desc"));
        Notices.Add(MonthlyOfferKeeper.ClaimedEvent, (_, rewards) => RewardPopup.Show(rewards));

        Refusals.Add(ServerError.PurchaseInvalid, ErrorPopup, "text_error_purchase_invalid");
        Refusals.Add(ServerError.PurchaseOngoing, ErrorPopup, "text_error_purchase_ongoing");
        Refusals.Add(ServerError.AlreadyAwarded, ErrorPopup, "text_error_purchase_awarded");
    }
}
