namespace Ostrevalde.Game.Store;

/// <summary>A monthly card: all that it gives in a month, and how long it still runs.</summary>
public sealed class MonthlyEntry : IAPEntry
{
    ActionButton claimButton;

    MonthlyOfferKeeper Keeper => CurrentIap.id == GameConstants.Store.MonthlyOfferPremiumId
        ? StoreManager.Instance.MonthlyOfferPremium : StoreManager.Instance.MonthlyOfferNormal;

    protected override Component Build(Layout ui)
    {
        var card = base.Build(ui);
        claimButton = ui.Button(Green, "", ActionClaim).Awaiting(RequestTag.Shop);
        card.Object.Place(claimButton.Object);
        return card;
    }

    protected override Component[] Corner(Layout ui) => [ui.Corner(ui.IconButton("info", ActionTooltip))];

    protected override void OnEnabled()
    {
        Follow(MonthlyOfferKeeper.ChangedEvent, Refresh);
        InvokeRepeating(RefreshTimer, 1, 1);
    }

    protected override void OnDisabled() => CancelInvoke(RefreshTimer);

    protected override void Refresh()
    {
        Rewards.Show(CurrentIap, GameConstants.Store.MonthlyOfferDays);
        BuyButton.IsActive = !Keeper.HasCard;
        BuyButton.Show(CurrentIap.id);
        claimButton.IsActive = Keeper.HasCard;
        claimButton.IsInteractable = Keeper.CanClaim;
        claimButton.Label.Refresh(Keeper.CanClaim ? "text_claim" : "text_claimed");
        RefreshTimer();
    }

    void RefreshTimer()
    {
        if (Keeper.GetStatus().activeUntil is not { } end)
        {
            TimerLabel.Refresh("text_inactive");
            return;
        }
        var left = DateTimeUtils.GetSecondsBetweenDates(GameTime.UtcNow, end);
        if (left > 0) TimerLabel.Refresh("dynamic_hourglass_single", FormatHelper.FormatTimeFull(left));
        else TimerLabel.Refresh("text_monthly_last_claim");
    }

    void ActionClaim() => Keeper.ClaimReward();

    void ActionTooltip() => WindowController.Instance.Open(
        null, Window.Type.MonthlyOfferDetails, data: new MonthlyDetailsWindow.Data(CurrentIap));
}
