namespace Ostrevalde.Game.Ui;

/// <summary>Tells the player what happens elsewhere: rewards, marches, and what allies do for him.</summary>
public sealed class OtherPopupDisplayer : Component
{
    const string Claimed = "text_items_claimed";

    protected override void OnFirstEnabled()
    {
        StoreManager.IAPRedeemSucceededEvent += PurchaseRedeemed;
        MonthlyOfferKeeper.ClaimedEvent += MonthlyClaimed;
        KingdomMapManager.OwnExpeditionStartedEvent += ExpeditionStarted;
        KingdomMapManager.OwnExpeditionArrivedEvent += ExpeditionArrived;
        KingdomMapManager.OwnExpeditionReturnedEvent += ExpeditionReturned;
        MilitaryAssistKeeper.AssistStartedEvent += AssistStarted;
        MilitaryAssistKeeper.AssistArrivedEvent += AssistArrived;
        MilitaryAssistKeeper.AssistAttackedEvent += AssistAttacked;
        RallyKeeper.RallyJoinedEvent += RallyJoined;
        RallyKeeper.JoinedRallyArrivedEvent += RallyArrived;
        RallyKeeper.JoinedRallyCancelledEvent += RallyCancelled;
        GuildManager.HelpRequestResultEvent += HelpResult;
        InboxManager.RewardClaimedEvent += InboxClaimed;
        QuestManager.RewardReceivedEvent += RewardReceived;
        UserProfileManager.RaterClaimedEvent += RewardReceived;
        CampaignManager.MilestoneRewardEvent += RewardReceived;
        AccountMigrationKeeper.OperationFinishedEvent += AccountMigrated;
    }

    protected override void OnDestroyed()
    {
        StoreManager.IAPRedeemSucceededEvent -= PurchaseRedeemed;
        MonthlyOfferKeeper.ClaimedEvent -= MonthlyClaimed;
        KingdomMapManager.OwnExpeditionStartedEvent -= ExpeditionStarted;
        KingdomMapManager.OwnExpeditionArrivedEvent -= ExpeditionArrived;
        KingdomMapManager.OwnExpeditionReturnedEvent -= ExpeditionReturned;
        MilitaryAssistKeeper.AssistStartedEvent -= AssistStarted;
        MilitaryAssistKeeper.AssistArrivedEvent -= AssistArrived;
        MilitaryAssistKeeper.AssistAttackedEvent -= AssistAttacked;
        RallyKeeper.RallyJoinedEvent -= RallyJoined;
        RallyKeeper.JoinedRallyArrivedEvent -= RallyArrived;
        RallyKeeper.JoinedRallyCancelledEvent -= RallyCancelled;
        GuildManager.HelpRequestResultEvent -= HelpResult;
        InboxManager.RewardClaimedEvent -= InboxClaimed;
        QuestManager.RewardReceivedEvent -= RewardReceived;
        UserProfileManager.RaterClaimedEvent -= RewardReceived;
        CampaignManager.MilestoneRewardEvent -= RewardReceived;
        AccountMigrationKeeper.OperationFinishedEvent -= AccountMigrated;
    }

    static void PurchaseRedeemed(string productId, List<ItemStack> rewards) =>
        CommonWindows.Tell(null, "text_redeem_iap_title", "text_redeem_iap_desc");

    static void MonthlyClaimed(MonthlyOfferType type, ItemStack[] rewards) => ShowItems(Claimed, rewards);
    static void RewardReceived(ItemStack[] rewards) => ShowItems(Claimed, rewards);

    static void InboxClaimed(ItemStack[] rewards)
    {
        if (rewards.Length > 0) ShowItems(Claimed, rewards);
        else Toast(new("text_marked_all_read", allowDuplicates: false));
    }

    static void AccountMigrated(AccountMigrationResult result)
    {
        if (result is { op: AccountMigrationResult.Operation.Link, resultState: AccountMigrationResult.State.Success, reward: { } reward })
            ShowItems("text_logout_title_acc_migrated", [reward]);
    }

    static void ExpeditionStarted(ExpeditionOwn march) => TellOfMarch("start", march.baseExpedition.task);
    static void ExpeditionReturned(ExpeditionTask task) => TellOfMarch("return", task);

    static void ExpeditionArrived(ExpeditionOwn march)
    {
        if (march.baseExpedition.task != ExpeditionTask.JoinRally) TellOfMarch("arrive", march.baseExpedition.task);
    }

    /// <summary>Only marches that help others are told of; the player watches his own.</summary>
    static void TellOfMarch(string what, ExpeditionTask task)
    {
        if (task is ExpeditionTask.Garrison or ExpeditionTask.Reinforce or ExpeditionTask.JoinRally or ExpeditionTask.LeadRally)
            Toast(new($"text_info_exped_{what}_{task.ToString().ToLowerInvariant()}"));
    }

    static void AssistStarted(MilitaryAssist assist) => TellOfAssist("start", assist.type, assist.userName);
    static void AssistArrived(MilitaryAssist assist) => TellOfAssist("arrive", assist.type, assist.userName);
    static void AssistAttacked(MilitaryAssist.Type type) => TellOfAssist("atk", type);

    static void TellOfAssist(string what, MilitaryAssist.Type type, params string[] names) =>
        Toast(new(text: LocalizationManager.GetText($"text_info_assist_{what}_{type.ToString().ToLowerInvariant()}", names)));

    static void RallyJoined() => Toast(new("text_info_exped_ally_joinrally"));
    static void RallyArrived() => Toast(new("text_info_exped_arrive_leadrally"));
    static void RallyCancelled() => Toast(new("text_info_exped_cancel_leadrally"));

    static void HelpResult(GuildHelpRequest.Result result, string memberName)
    {
        if (result == GuildHelpRequest.Result.Received) Toast(new(text: LocalizationManager.GetText("text_help_received", memberName)));
        else if (result == GuildHelpRequest.Result.Requested) Toast(new("text_help_asked"));
        else if (result == GuildHelpRequest.Result.Sent) Toast(new("text_help_sent"));
    }

    static void Toast(GameNotificationParams toast) => GameNotificationController.Instance?.ShowNew(toast);

    static void ShowItems(string titleId, ItemStack[] items)
    {
        SoundHandler.Instance.PlayOnce("reward");
        WindowController.Instance.ForceOpen(null, Window.Type.ItemPopup, data: new ItemPopupWindow.Data(titleId, items));
    }
}
