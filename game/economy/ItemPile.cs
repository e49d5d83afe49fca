namespace Ostrevalde.Game.Economy;

/// <summary>A fraction of an item, for what one troop or trap costs.</summary>
public sealed record ItemPile(string id, float amount)
{
    public static ItemPile operator *(ItemPile pile, float factor) => pile with { amount = pile.amount * factor };

    public ItemStack ToStack() => new(id, MathfHelper.ClampToLong(amount));

    public override string ToString() => $"{id} x{amount}";
}
