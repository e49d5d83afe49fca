using Ostrevalde.Game.Store;

namespace Ostrevalde.Game.Economy;

/// <summary>An item that can be used or bought, as the bag, the shops and the
/// windows about missing things list it.</summary>
public partial class ItemEntry : View
{
    /// <summary>How a row may be used. With a shop's offer it sells, and uses nothing.</summary>
    public sealed record UseInfo
    {
        public bool canUse = true, canUseStack = true;
        public StoreItemContent? storeContent;

        /// <summary>A text beside it: where to use what this window can't, or what is lost here.</summary>
        public string noteId = "";

        /// <summary>What is bought goes to work at once.</summary>
        public bool buyAndUse;
        public bool canBuyStack;
        public Action<string>? callbackUseSingle, callbackUseStack;
    }

    protected string id { get; private set; } = "";
    protected UseInfo useInfo { get; private set; } = new();

    static InventoryManager Inventory => InventoryManager.Instance;

    protected long Owned => Inventory.GetItemQuantity(id);

    public void Init(string itemId, UseInfo newUseInfo)
    {
        id = itemId;
        useInfo = newUseInfo;
        RefreshLabels();
        RefreshBuying();
        Refresh();
    }

    public virtual void Refresh()
    {
        var content = Inventory.GetItemContentOrDefault(id);
        item.ShowAny(ResourceHandler.Instance.GetSprite(content.spriteId, defaultIfMissing: true), Owned);
        useButton.IsActive = useInfo is { canUse: true, storeContent: null } && Owned > 0;
        useStackButton.IsActive = useInfo is { canUseStack: true, storeContent: null } && Owned > 1;
    }

    protected virtual void RefreshLabels()
    {
        titleLabel.Refresh(LocalizationHandler.GetItemNameId(id));
        descriptionLabel.Refresh(LocalizationHandler.GetItemDescriptionId(id));
        extraLabel.RefreshExplicit(Inventory.GetItemContent(id)?.extraDescription ?? "");
        noteLabel.IsActive = useInfo.noteId != "";
        noteLabel.Show(useInfo.noteId, "");
    }

    // Who lacks Moonstones is led to the shop; who lacks guild coins has to earn them.
    void RefreshBuying()
    {
        buyButton.IsActive = useInfo.storeContent is not null;
        buyManyButton.IsActive = useInfo is { storeContent: not null, canBuyStack: true };
        if (useInfo.storeContent is not { cost: var cost }) return;
        var isPremium = cost.id == GameConstants.HardCurrencyId;
        buyButton.SetStyle(isPremium ? Purple : Blue);
        buyButton.Label.Refresh(useInfo.buyAndUse ? "text_buy_use" : "text_inventory_buy",
            ResourceHandler.Instance.GetItemTextTag(cost.id), $"{cost.quantity:N0}");
        buyButton.IsInteractable = buyManyButton.IsInteractable = isPremium || Inventory.HasItem(cost);
    }

    void ActionUseSingle() => useInfo.callbackUseSingle?.Invoke(id);
    void ActionUseStack() => useInfo.callbackUseStack?.Invoke(id);
}
