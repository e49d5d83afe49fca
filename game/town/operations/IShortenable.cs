namespace Ostrevalde.Game.Town;

/// <summary>Something that the player can have sooner.</summary>
public interface IShortenable : IOperation
{
    /// <summary>Spends the items, or the one stack of premium currency that ends it at once.</summary>
    void Shorten(ItemStack[] items);
}
