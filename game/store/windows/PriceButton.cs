namespace Ostrevalde.Game.Store;

/// <summary>Buys a bundle, and says what it costs.</summary>
public sealed class PriceButton : View
{
    string iapId = "";
    ActionButton button;

    protected override Component Build(Layout ui) => button = ui.Button(Blue, "", ActionPurchase).Awaiting(RequestTag.Shop);

    // Until the store has opened, its prices are only known roughly.
    protected override void OnEnabled() => Follow(IAPManager.InitFinished, () => Show(iapId));

    /// <param name="isSold">It was bought, and is not sold twice.</param>
    public void Show(string id, bool isSold = false)
    {
        iapId = id;
        button.IsInteractable = !isSold;
        if (isSold) button.Label.Refresh("text_sold_out");
        else button.Label.Refresh("dynamic_single", IAPManager.Instance.GetPriceStringFor(id));
    }

    void ActionPurchase() => IAPManager.Instance.PurchaseItem(iapId);
}
