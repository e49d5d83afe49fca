namespace Ostrevalde.Game.Ui;

/// <summary>A counter for each resource and the premium currency.</summary>
public sealed class ResourceBar : View
{
    static readonly string[] ids = ["food", "wood", "stone", "ore", "gold", GameConstants.HardCurrencyId];

    Rows<ResourceDisplay> counters;

    protected override Component Build(Layout ui) => counters = ui.RowOf<ResourceDisplay>("resource_display");

    protected override void OnFirstEnabled() => counters.Show(ids, id => id, (counter, id) => counter.Init(id));
}

public sealed class ResourceDisplay : View
{
    string resourceId = "";
    Picture icon;
    LocalizedLabel amount;

    protected override Component Build(Layout ui) => ui.FloatButton([icon = ui.Icon(size: 36), amount = ui.Value(align: Align.Right).Grow()], new(4, 2, 10, 2), ActionOpenStockpile, gap: 0).AtLeast(104, 40);

    public void Init(string id)
    {
        resourceId = id;
        icon.Sprite = ResourceHandler.Instance.GetResourceIcon(id);
        Refresh();
    }

    public void Refresh() => amount.RefreshExplicit(GameFormatHelper.FormatLargeQuantity(InventoryManager.Instance.GetItemQuantity(resourceId), 1));

    protected override void OnEnabled()
    {
        GameResourceManager.ChangedEvent += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => GameResourceManager.ChangedEvent -= Refresh;

    void ActionOpenStockpile() => WindowController.Instance.Open(null, Window.Type.ResourceStockpile);
}
