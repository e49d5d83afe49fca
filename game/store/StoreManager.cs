namespace Ostrevalde.Game.Store;

/// <summary>The shop's offers and what was bought.</summary>
public sealed class StoreManager : MonoSingleton<StoreManager>
{
    public static event Action<string, List<ItemStack>>? IAPRedeemSucceededEvent;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
