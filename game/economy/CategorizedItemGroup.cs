namespace Ostrevalde.Game.Economy;

/// <summary>A cost or reward, split into what lies in stockpiles and what lies in the backpack.</summary>
public sealed record CategorizedItemGroup(List<ItemStack> backpackItems, List<ItemStack> resourceItems);
