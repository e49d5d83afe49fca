namespace Ostrevalde.Game.Store;

/// <summary>Purchases with real money, through the platform's store.</summary>
public sealed class IAPManager : MonoSingleton<IAPManager>
{
    public void InitPurchases() { }

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
