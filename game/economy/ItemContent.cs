namespace Ostrevalde.Game.Economy;

/// <summary>What an item is, and what using it does.</summary>
public sealed class ItemContent
{
    public enum UseEffectType { Item, Buff, Other }

    /// <summary>Gives an amount of an item, starts a buff for some seconds, or does something special.</summary>
    public sealed record UseEffect(string id, UseEffectType type, int amount);

    public string id = "";
    public int naturalOrder;
    public ItemCategory category = ItemCategory.None;
    public string spriteId = "";
    public bool visibleInBackpack;

    /// <summary>Its icon carries an amount or a duration.</summary>
    public bool hasExtraDescription;
    public string? extraDescription;
    public bool usable;

    /// <summary>How many may be used at once.</summary>
    public int useLimit;
    public UseEffect[] useEffects = [];
}
