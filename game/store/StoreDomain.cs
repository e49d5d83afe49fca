using Ostrevalde.Game.Economy;
using static Ostrevalde.Client.AlertIndicator;
using static Ostrevalde.Client.ResponseErrorDisplayer.DisplayType;

namespace Ostrevalde.Game.Store;

/// <summary>Shop, offers and quests.</summary>
sealed class StoreDomain : IDomain
{
    static QuestManager Quests => QuestManager.Instance;

    public void Describe()
    {
        WindowTable.Add(Window.Type.Shop, WindowRules.Full, () => new ShopWindow());
        WindowTable.Add(Window.Type.MonthlyOfferDetails, WindowRules.Small, () => new MonthlyDetailsWindow());
        WindowTable.Plan(WindowRules.Large, Window.Type.Quests);

        Badges.Add(AlertType.Quest, () => Quests.GetClaimableQuestCount(), QuestManager.ChangedEvent);
        Badges.Add(AlertType.QuestMain, () => Quests.GetClaimableQuestCount(QuestType.Main), QuestManager.ChangedEvent);
        Badges.Add(AlertType.QuestDaily, () => Quests.GetClaimableQuestCount(QuestType.Daily), QuestManager.ChangedEvent);
        Badges.Add(AlertType.QuestWeekly, () => Quests.GetClaimableQuestCount(QuestType.Weekly), QuestManager.ChangedEvent);

        Notices.Add(StoreManager.IAPRedeemSucceededEvent,
            (_, _) => CommonWindows.Tell(null, "text_redeem_iap_title", "text_redeem_iap_desc"));
        Notices.Add(MonthlyOfferKeeper.ClaimedEvent, (_, rewards) => RewardPopup.Show(rewards));
        Notices.Add(QuestManager.RewardReceivedEvent, RewardPopup.Show);

        Refusals.Add(ServerError.PurchaseInvalid, ErrorPopup, "text_error_purchase_invalid");
        Refusals.Add(ServerError.PurchaseOngoing, ErrorPopup, "text_error_purchase_ongoing");
        Refusals.Add(ServerError.AlreadyAwarded, ErrorPopup, "text_error_purchase_awarded");
    }
}
