namespace Ostrevalde.Game.Store;

/// <summary>A page of the shop.</summary>
/// <param name="tabTypes">The kinds of offers that it shows.</param>
public abstract class ShopWindowCategoryTab(params string[] tabTypes) : View
{
    public bool Shows(string tabType) => tabTypes.Contains(tabType);
    public abstract void Refresh(IAPData[] iaps);
}

/// <summary>Bundles side by side, each on its card.</summary>
public sealed class ShopWindowEntryTab<TEntry>(params string[] tabTypes) : ShopWindowCategoryTab(tabTypes)
    where TEntry : IAPEntry, new()
{
    Rows<TEntry> entries;

    protected override Component Build(Layout ui) => ui.Scroll([entries = ui.GridRows<TEntry>(Grid.Gap).Grow()]);

    public override void Refresh(IAPData[] iaps) =>
        entries.Show(iaps.OrderBy(iap => iap.tabOrder), iap => iap.id, (entry, iap) => entry.Init(iap));
}
