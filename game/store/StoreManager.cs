namespace Ostrevalde.Game.Store;

/// <summary>The shop's offers and what was bought.</summary>
public sealed class StoreManager : MonoSingleton<StoreManager>
{
    public static event Action<string, List<ItemStack>>? IAPRedeemSucceededEvent;
    public static event Action<UseItemResult>? UseItemFinishedEvent;

    public sealed record UseItemResult(bool success, ItemStack? usedItem, ItemStack[] awardedItems, Buff[] awardedBuffs);

    public StoreItemContent? GetHardItemContent(string id) => Array.Find(ContentHandler.Instance.storeContent.hardItems, item => item.id == id);
    public StoreItemContent? GetGuildItemContent(string id) => Array.Find(ContentHandler.Instance.storeContent.guildItems, item => item.id == id);

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
