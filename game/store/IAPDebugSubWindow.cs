using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Store;

/// <summary>The console's page about purchases with real money.</summary>
public sealed class IAPDebugSubWindow : DebugSubWindow
{
    static IAPManager Purchases => IAPManager.Instance;

    public override string Name => "IAP";

    public override void OnGUI(IGui gui)
    {
        using var all = gui.Scroll();
        gui.Box($"Initialized: {Purchases.IsInitialized}");
        if (gui.Button("Initialize purchases")) Purchases.InitPurchases();
        gui.Space(20);
        gui.Box($"Pending purchases: {Purchases.GetPendingPurchases().Count}");
        gui.Space(20);
        foreach (var bundle in StoreManager.GetIAPs()) DrawBundle(gui, bundle.id);
    }

    static void DrawBundle(IGui gui, string id)
    {
        using var row = gui.Row();
        gui.Box($"{id} {Purchases.GetPriceStringFor(id)}");
        if (gui.Button("Buy")) Purchases.PurchaseItem(id);
        var isPending = Purchases.GetPendingPurchases().Any(purchase => purchase.id == id);
        if (gui.Button("Mark completed", enabled: isPending)) Purchases.MarkPurchaseCompleted(id);
        if (gui.Button("Redeem without paying")) StoreManager.Instance.DebugRedeemIAP(id);
    }
}
