namespace Ostrevalde.Game.Economy;

public partial class InventoryWindow
{
    public enum Category { Backpack, Guild, Premium }

    /// <summary>Where the bag opens. What is left out stays as it was.</summary>
    public sealed record Data(Category? category = null, ItemCategory? itemCategory = null, string? itemToFocus = null)
        : Window.IData;
}
