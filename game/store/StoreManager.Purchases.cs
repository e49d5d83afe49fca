namespace Ostrevalde.Game.Store;

/// <summary>What was paid for with real money is handed over by the server, once for each receipt.</summary>
partial class StoreManager
{
    /// <summary>The bundle, and all that was in it.</summary>
    public static readonly Event<string, List<ItemStack>> IAPRedeemSucceededEvent = new();

    /// <summary>For developers: hands a bundle over that no store has sold.</summary>
    public void DebugRedeemIAP(string id)
    {
        if (GetIAP(id) is not { } bundle) return;
        var request = new DebugRedeemRequest(bundle.sku, $"{GameTime.UtcNow.ToTimestamp()}");
        Ask(ServerMethods.Inventory.DebugRedeemIAP, request, answer => RedeemIAPSucceeded(id, answer));
    }

    void IAPCompleted(PendingPurchase purchase, bool success)
    {
        if (success) RedeemIAP(purchase);
    }

    // Whoever is logged out gets it after his next login, when the store tells of it again.
    void RedeemIAP(PendingPurchase purchase)
    {
        if (!UserManager.Instance.IsUserLoggedIn) return;
        Ask(ServerMethods.Inventory.RedeemIAP, new(purchase.receipt!),
            answer => RedeemIAPSucceeded(purchase.id, answer), error => RedeemIAPFailed(purchase.id, error));
    }

    void RedeemIAPSucceeded(string id, PurchaseResponse answer)
    {
        IAPManager.Instance.MarkPurchaseCompleted(id);
        var rewards = ListRewards(answer);
        if (GetIAP(id) is { isOneTime: true } && !boughtOneTimeOffers.Contains(id)) boughtOneTimeOffers.Add(id);
        CloseOffer(id);
        Inventory.AddItems(rewards);
        LoadStoreStatus();
        Run(TellOfPurchase(id, ListWithGift(rewards, answer)));
    }

    // What was paid for before arrives while the game still starts, when nobody could read the thanks.
    static IEnumerator<Wait> TellOfPurchase(string id, List<ItemStack> rewards)
    {
        if (!WindowController.HasInstance) yield return Wait.Until(() => WindowController.HasInstance);
        IAPRedeemSucceededEvent.Invoke(id, rewards);
    }

    static void RedeemIAPFailed(string id, ResponseHandler.Error error)
    {
        if (error.ServerError is ServerError.AlreadyAwarded or ServerError.PurchaseInvalid)
            IAPManager.Instance.MarkPurchaseCompleted(id);
    }

    /// <summary>What an answer about a purchase or a card puts into the bag.</summary>
    internal static List<ItemStack> ListRewards(PurchaseResponse answer) =>
    [
        .. answer.items.Select(item => item.ToStack()).Where(item => Inventory.IsItemDefined(item.id)),
        .. answer.resources.Select(resource => new ItemStack(resource.Key, (int)resource.Value)),
    ];

    /// <summary>The same for showing: the guild's gift lies with the other gifts, not in the bag.</summary>
    internal static List<ItemStack> ListWithGift(List<ItemStack> rewards, PurchaseResponse answer) =>
        string.IsNullOrEmpty(answer.giftId) ? [.. rewards] : [.. rewards, new(answer.giftId, 1)];
}
