using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Map;
using Ostrevalde.Server.Marches;

namespace Ostrevalde.Server.Items;

/// <summary>What items do when they are used.</summary>
static class ItemUse
{
    static readonly Dictionary<string, ItemData> items = Tables.Rows<ItemData>("list_items")
        .ToDictionary(row => row.item_id);
    static readonly Dictionary<string, ItemBuffEffectData> buffs = Tables.Rows<ItemBuffEffectData>("buff_items_overall")
        .ToDictionary(row => row.item_id);
    static readonly Dictionary<string, string> buffGroups = Tables.Rows<BuffOverallData>("buffs_overall")
        .ToDictionary(row => row.buff_id, row => row.buff_group);

    /// <summary>Gives the player what the items hold. Whoever calls this has taken them from him.</summary>
    public static UseItemResponse Apply(Step step, Player player, ItemStackResponse used)
    {
        Refuse.If(!items.TryGetValue(used.item_id, out var item) || !item.usable_backpack, "item");
        Refuse.If(used.amount > Rules.Items.MostAtOnce(item.use_limit), "too many at once");
        if (buffs.TryGetValue(used.item_id, out var buff))
        {
            Refuse.If(buff.buff_id == BuffId.Shield && step.MarchesOf(player.Id).Any(march => march.IsHostile(step)),
                "an attack is under way", ServerError.UseItemBlocked);
            return new() { buffs = [StartBuff(step, player, buff)] };
        }
        if (item.item_type == "resource") player.Count(step, Statistics.Packs, used.amount);
        return new() { items = Give(player, Contents(used, step.Luck)) };
    }

    // Tales are told to a hero, new papers need a name: such items have requests of their own.
    static IEnumerable<ItemStackResponse> Contents(ItemStackResponse used, Random chance)
    {
        if (ItemTables.Chests.TryGetValue(used.item_id, out var lines)) return Open(lines, used.amount, chance);
        Refuse.If(!ItemTables.Gifts.TryGetValue(used.item_id, out var gift) || gift.Id == ItemTables.HeroExperience,
            "not used like this");
        return [new(gift.Id, gift.Amount * used.amount)];
    }

    static IEnumerable<ItemStackResponse> Open(ItemTables.ChestLine[] lines, long chests, Random chance)
    {
        var found = new Dictionary<string, long>();
        for (var i = 0; i < chests; i++)
        {
            var line = lines[chance.Next(lines.Length)];
            var item = line.Items[chance.Next(line.Items.Length)];
            found[item] = found.GetValueOrDefault(item) + line.Amount;
        }
        return found.Select(stack => new ItemStackResponse(stack.Key, stack.Value));
    }

    static ItemStackResponse[] Give(Player player, IEnumerable<ItemStackResponse> contents)
    {
        ItemStackResponse[] given = [.. contents];
        foreach (var (item, amount) in given)
        {
            if (item == GameConstants.EnergyPointId) player.Profile.Energy += amount;
            else if (item == GameConstants.StaminaPointId) player.Profile.Stamina += amount;
            else player.Gain([new(item, amount)]);
        }
        return given;
    }

    static BuffResponse StartBuff(Step step, Player player, ItemBuffEffectData item)
    {
        var started = new Buff(item.buff_id, step.Now, step.Now.AddSeconds(item.time));
        player.Buffs = Buffs.Start(player.Buffs, started, buff => buffGroups.GetValueOrDefault(buff.buffId));
        if (item.buff_id == BuffId.Shield) Castles.ShowShield(step, player);
        return new(started.buffId, started.startTimestamp, started.finishTimestamp);
    }
}
