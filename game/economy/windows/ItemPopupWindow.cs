
namespace Ostrevalde.Game.Economy;

/// <summary>What the player has just received.</summary>
public sealed partial class ItemPopupWindow : Window
{
    public sealed record Data(string titleId, IReadOnlyList<ItemStack> items) : IData;

    public override void SetData(IData? newData)
    {
        var data = (Data)newData!;
        Title.Refresh(data.titleId);
        var known = ItemHelper.Merge(data.items).Where(item => InventoryManager.Instance.IsItemDefined(item.id));
        items.Show(known, item => item.id, (row, item) => row.Show(item));
        ItemFlight.Start(data.items);
    }
}

/// <summary>An item with its name and amount.</summary>
public sealed class SimpleItemEntry : View
{
    Item item = null!;
    LocalizedLabel nameLabel = null!, amountLabel = null!;

    protected override Component Build(Layout ui) =>
        ui.Card([item = ui.Item(), nameLabel = ui.Strong().Grow(), amountLabel = ui.Value()], gap: Grid.Gap);

    public void Show(ItemStack stack)
    {
        item.Show(ResourceHandler.Instance.GetSprite(
            InventoryManager.Instance.GetItemContentOrDefault(stack.id).spriteId, defaultIfMissing: true));
        nameLabel.Refresh(LocalizationHandler.GetItemNameId(stack.id));
        amountLabel.RefreshExplicit($"× {stack.quantity:N0}");
    }
}
