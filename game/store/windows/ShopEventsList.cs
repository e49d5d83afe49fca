using Ostrevalde.Game.Session;

namespace Ostrevalde.Game.Store;

/// <summary>Stands on the main screen while a monthly card has something for today, and tells when one has ended.</summary>
public sealed class ShopEventsList : View
{
    Tile monthlyClaimNormal, monthlyClaimPremium;

    static StoreManager Store => StoreManager.Instance;

    protected override Component Build(Layout ui) => ui.Column(
    [
        monthlyClaimNormal = ui.Tile(Kit.Green, Ground.Stone, "card", "text_hud_claim", ActionClaimNormal),
        monthlyClaimPremium = ui.Tile(Kit.Green, Ground.Stone, "card", "text_hud_claim", ActionClaimPremium),
    ]);

    protected override void OnEnabled()
    {
        Follow(MonthlyOfferKeeper.ChangedEvent, Refresh);
        Follow(MonthlyOfferKeeper.ExpiredEvent, TellOfEnd);
        this.RunWhenInitialized(Refresh);
    }

    void Refresh()
    {
        monthlyClaimNormal.IsActive = Store.MonthlyOfferNormal.CanClaim;
        monthlyClaimPremium.IsActive = Store.MonthlyOfferPremium.CanClaim;
    }

    static void TellOfEnd() => CommonWindows.Open(null, new()
    {
        titleId = "text_monthly_ended_title",
        descriptionId = "text_monthly_ended",
        actionList = [new("text_monthly_go_shop", GoToCards, Purple)],
    });

    static void GoToCards() => ShopWindow.OpenAt(null, GameConstants.Store.TypeMonthlyOffer);

    void ActionClaimNormal() => Store.MonthlyOfferNormal.ClaimReward();
    void ActionClaimPremium() => Store.MonthlyOfferPremium.ClaimReward();
}
