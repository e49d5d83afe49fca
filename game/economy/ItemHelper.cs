namespace Ostrevalde.Game.Economy;

/// <summary>Builds lists of costs and rewards. Only the first stack of an id counts.</summary>
public static class ItemHelper
{
    public static long GetItemQuantity(List<ItemStack> list, string id) => list.Find(stack => stack.id == id)?.quantity ?? 0;

    /// <param name="pruneEmpty">Stacks of nothing, or less, leave the list.</param>
    public static void ChangeItemQuantityBy(List<ItemStack> list, string id, long quantity, bool pruneEmpty)
    {
        var index = list.FindIndex(stack => stack.id == id);
        var left = (index < 0 ? 0 : list[index].quantity) + quantity;
        if (pruneEmpty && left <= 0)
        {
            if (index >= 0) list.RemoveAt(index);
        }
        else if (index < 0) list.Add(new(id, left));
        else list[index] = new(id, left);
    }

    public static void AddItems(List<ItemStack> list, IEnumerable<ItemStack> stacksToAdd)
    {
        foreach (var stack in stacksToAdd) ChangeItemQuantityBy(list, stack.id, stack.quantity, pruneEmpty: true);
    }

    /// <summary>One stack of each.</summary>
    public static List<ItemStack> Merge(IEnumerable<ItemStack> stacks)
    {
        List<ItemStack> merged = [];
        AddItems(merged, stacks);
        return merged;
    }

    public static void RemoveItems(List<ItemStack> list, IEnumerable<ItemStack> stacksToRemove)
    {
        foreach (var stack in stacksToRemove) ChangeItemQuantityBy(list, stack.id, -stack.quantity, pruneEmpty: true);
    }

    public static void MoveItemToStart(List<ItemStack> list, string id)
    {
        if (list.Find(stack => stack.id == id) is not { } first) return;
        list.RemoveAt(list.FindIndex(stack => stack.id == id));
        list.Insert(0, first);
    }
}
