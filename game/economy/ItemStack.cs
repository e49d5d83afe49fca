namespace Ostrevalde.Game.Economy;

/// <summary>The cost and reward unit of the whole game.</summary>
public sealed record ItemStack(string id, long quantity)
{
    public static ItemStack operator *(ItemStack stack, int times) => stack with { quantity = stack.quantity * times };
    public static ItemStack operator /(ItemStack stack, int parts) => stack with { quantity = parts == 0 ? 0 : stack.quantity / parts };

    public ItemPile ToPile() => new(id, quantity);
    public override string ToString() => $"{id} x{quantity}";
}

/// <summary>A fractional amount: what one soldier costs or eats.</summary>
public sealed record ItemPile(string id, float amount)
{
    public static ItemPile operator *(ItemPile pile, float times) => pile with { amount = pile.amount * times };

    public ItemStack ToStack() => new(id, MathfHelper.ClampToLong(amount));
    public override string ToString() => $"{id} x{amount}";
}

/// <summary>A cost or reward, split into what lies in stockpiles and what lies in the backpack.</summary>
public sealed record CategorizedItemGroup(List<ItemStack> backpackItems, List<ItemStack> resourceItems);

/// <summary>One reward as the server writes it.</summary>
public sealed class ItemStackResponse
{
    public string item_id = "";
    public long amount;

    public ItemStack ToStack() => new(item_id, amount);
}

/// <summary>One of the town's resources as the server writes it.</summary>
public sealed class ResourceStackResponse
{
    public string resource_id = "";
    public double amount;
}
