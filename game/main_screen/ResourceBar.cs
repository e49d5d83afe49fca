using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Main;

/// <summary>A counter for each resource and currency, in the order of the content.</summary>
public sealed class ResourceBar : View
{
    static string[] ids = [];

    bool showsGuildCurrency;

    Rows<ResourceDisplay> counters;

    protected override Component Build(Layout ui) => counters = ui.RowOf<ResourceDisplay>();

    protected override void OnEnabled()
    {
        // The main screen may be there before the content.
        Follow(ContentHandler.ContentUpdatedEvent, Init);
        Init();
    }

    /// <summary>The guild's coins are of interest only while they can be spent.</summary>
    public void SetGuildCurrencyActive(bool active)
    {
        showsGuildCurrency = active;
        counters[GameConstants.GuildCurrencyId]?.IsActive = active;
    }

    void Init()
    {
        if (ids.Length == 0)
            ids = [.. ContentHandler.Instance.inventoryContent.items.Where(item => item.category == ItemCategory.Meta)
                .Select(item => item.id)];
        counters.Show(ids, id => id, (counter, id) => counter.Init(id));
        SetGuildCurrencyActive(showsGuildCurrency);
    }
}

/// <summary>How much the player has of something, counting up and down as it changes. A press opens the stockpile.</summary>
public sealed class ResourceDisplay : View, IStepped
{
    /// <summary>Of the way to a new amount, the part that is left after a second.</summary>
    const float Slowness = 1e-8f;

    /// <summary>Enough for "888.8 M", so that a counter never changes its width.</summary>
    const float Width = 108;

    /// <summary>Two lines are as high as the counter.</summary>
    const float LineOverlap = -4;

    string resourceId = "";
    double shown;
    Picture icon;
    LocalizedLabel amount, full;

    protected override Component Build(Layout ui) =>
        ui.FloatButton(
        [
            icon = ui.Icon(size: 36),
            ui.Column([amount = ui.Value(align: Align.Right), full = ui.Small("text_stock_full", Tone.Bright, Align.Right)],
                LineOverlap).Grow(),
        ], new(4, 0, 8, 0), ActionOpenStockpile, gap: 0).AtLeast(Width, 40);

    public void Init(string id)
    {
        resourceId = id;
        icon.Sprite = ResourceHandler.Instance.GetResourceIcon(id);
        Refresh();
    }

    /// <summary>Shows the amount at once.</summary>
    public void Refresh() => Show(InventoryManager.Instance.GetItemQuantity(resourceId));

    // A text is only made when its figure is another.
    public void Step()
    {
        full.IsActive = GameResourceManager.Instance.IsFull(resourceId);
        var owned = InventoryManager.Instance.GetItemQuantity(resourceId);
        if (shown == owned) return;
        var left = (owned - shown) * Math.Pow(Slowness, World.Game.Elapsed);
        Show(Math.Abs(left) < 1 ? owned : owned - left);
    }

    void Show(double quantity)
    {
        shown = quantity;
        amount.RefreshExplicit(GameFormatHelper.FormatLargeQuantity((long)quantity));
    }

    void ActionOpenStockpile() =>
        WindowController.Instance.Open(null, Window.Type.ResourceStockpile, data: new StockpileWindow.Data(resourceId));
}
