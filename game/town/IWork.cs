namespace Ostrevalde.Game.Town;

/// <summary>Work that the player can make shorter or give up.</summary>
public interface IWork : IOperation
{
    /// <summary>Spends the items, or the one stack of premium currency that ends the work at once.</summary>
    void Shorten(ItemStack[] items);
    void Cancel();
}
