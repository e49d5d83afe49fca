namespace Ostrevalde.Rules.Wire;

/// <summary>The cost and reward unit of the whole game.</summary>
public sealed record ItemStack(string id, long quantity)
{
    public static ItemStack operator *(ItemStack stack, int times) => stack with { quantity = stack.quantity * times };
    public static ItemStack operator /(ItemStack stack, int parts) =>
        stack with { quantity = parts == 0 ? 0 : stack.quantity / parts };

    public ItemPile ToPile() => new(id, quantity);
    public override string ToString() => $"{id} x{quantity}";
}

/// <summary>A fractional amount: what one soldier costs or eats.</summary>
public sealed record ItemPile(string id, float amount)
{
    public static ItemPile operator *(ItemPile pile, float times) => pile with { amount = pile.amount * times };

    public ItemStack ToStack() => new(id, Numbers.TruncateLong(amount));
    public override string ToString() => $"{id} x{amount}";
}
