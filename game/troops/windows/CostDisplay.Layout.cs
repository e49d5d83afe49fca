using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Troops;

/// <summary>One resource of a price. Where it does not suffice, a press leads to more.</summary>
public sealed class CostDisplay : View
{
    Window? window;
    ItemStack cost = new("", 0);
    Picture icon;
    CostLabel amount;

    protected override Component Build(Layout ui) =>
        ui.Card([icon = ui.Icon(size: 28, tone: Tone.Plain), amount = ui.Make(new CostLabel())],
            gap: Grid.Half, ActionFix);

    public void Show(Window? parentWindow, ItemStack price)
    {
        window = parentWindow;
        cost = price;
        icon.Sprite = ResourceHandler.Instance.GetResourceIcon(price.id);
        amount.Show($"{price.quantity:N0}", InventoryManager.Instance.HasItem(price));
    }

    void ActionFix()
    {
        if (!InventoryManager.Instance.HasItem(cost)) RequirementFixer.FixResource(window, cost.id, cost.quantity);
    }
}
