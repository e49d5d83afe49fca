
namespace Ostrevalde.Game.Economy;

/// <summary>What the player has just received.</summary>
public sealed partial class ItemPopupWindow : Window
{
    public sealed record Data(string titleId, IReadOnlyList<ItemStack> items) : IData;

    // What comes while an earlier prize is still shown stands beside it.
    readonly List<ItemStack> unread = [];

    public override void OnClose() => unread.Clear();

    public override void SetData(IData? newData)
    {
        var data = (Data)newData!;
        Title.Refresh(data.titleId);
        unread.AddRange(data.items);
        var known = ItemHelper.Merge(unread).Where(item => InventoryManager.Instance.IsItemDefined(item.id));
        items.Show(known, item => item.id, (row, item) => row.Show(item));
        nothing.IsActive = items.Count == 0;
        ItemFlight.Start(data.items);
    }
}

/// <summary>An item over its name, so that many have room side by side.</summary>
public sealed class ReceivedItem : View
{
    /// <summary>Four to a row.</summary>
    const float Width = 96;

    Item item;
    LocalizedLabel nameLabel;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Row([ui.Space(), item = ui.Item(), ui.Space()]),
        nameLabel = ui.Small(tone: Tone.Plain, align: Align.Centre),
    ], gap: 4).AtLeast(Width, 0);

    public void Show(ItemStack stack)
    {
        item.Show(CommonResources.GetItemPicture(stack.id), stack.quantity);
        nameLabel.Refresh(LocalizationHandler.GetItemNameId(stack.id));
    }
}

/// <summary>An item with its name and amount.</summary>
public sealed class SimpleItemEntry : View
{
    Item item;
    LocalizedLabel nameLabel, amountLabel;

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
