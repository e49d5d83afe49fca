using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Social;

/// <summary>Something that was carried from one place to another, and how much of it.</summary>
public sealed class LootEntry : View
{
    const float IconSize = 32;

    Picture icon;
    LocalizedLabel amountLabel;

    protected override Component Build(Layout ui) => ui.Row([icon = ui.Icon(size: IconSize), amountLabel = ui.Value()]);

    public void Show(string lootId, float amount)
    {
        icon.Sprite = CommonResources.GetItemIcon(lootId) ?? ResourceHandler.Instance.GetResourceIcon(lootId);
        amountLabel.RefreshExplicit($"{MathF.Truncate(amount):N0}");
    }
}
