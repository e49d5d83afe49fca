namespace Ostrevalde.Game.Economy;

/// <summary>The cost and reward unit of the whole game.</summary>
public sealed record ItemStack(string id, long quantity);

/// <summary>One reward as the server writes it.</summary>
public sealed class ItemStackResponse
{
    public string item_id = "";
    public long amount;

    public ItemStack ToStack() => new(item_id, amount);
}
