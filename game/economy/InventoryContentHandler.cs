using System.Text.Json;
using Ostrevalde.Rules;
using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Game.Economy;

/// <summary>All items and speed-ups.</summary>
public sealed class InventoryContentHandler : ContentPartHandler
{
    public const string ItemTableName = "list_items", ItemEffectsTableName = "resource_items_functions",
        ItemBuffEffectsTableName = "buff_items_overall", TimeskipTableName = "speedups_overall";

    static readonly Dictionary<string, ItemCategory> categories = new()
    {
        ["special"] = ItemCategory.Special,
        ["resource"] = ItemCategory.Resource,
        ["speedup"] = ItemCategory.SpeedUp,
        ["combat"] = ItemCategory.Combat,
        ["chest"] = ItemCategory.Chest,
        ["material_monster"] = ItemCategory.MonsterMaterial,
        ["material_resource"] = ItemCategory.ResourceMaterial,
        ["meta"] = ItemCategory.Meta,
        ["hero_soul"] = ItemCategory.HeroSoul,
        ["hero_gear"] = ItemCategory.HeroGear,
        ["material"] = ItemCategory.Material,
    };

    static readonly (string Column, string Effect, ItemContent.UseEffectType Type)[] effectColumns =
    [
        ("food", "food", ItemContent.UseEffectType.Item),
        ("stone", "stone", ItemContent.UseEffectType.Item),
        ("ore", "ore", ItemContent.UseEffectType.Item),
        ("gold", "gold", ItemContent.UseEffectType.Item),
        ("wood", "wood", ItemContent.UseEffectType.Item),
        ("hard_currency", "hard_currency", ItemContent.UseEffectType.Item),
        ("vip_points", "vip_point", ItemContent.UseEffectType.Other),
        ("energy", "energy", ItemContent.UseEffectType.Other),
        ("stamina", "stamina", ItemContent.UseEffectType.Other),
        ("hero_exp", "hero_exp_point", ItemContent.UseEffectType.Other),
    ];

    /// <summary>What the tables may say of an item.</summary>
    public static IEnumerable<string> Types => categories.Keys;
    public static IEnumerable<string> Uses => effectColumns.Select(use => use.Column);

    /// <summary>All items in table order. The last one stands in for ids that nobody knows.</summary>
    public ItemContent[] items = [];

    /// <summary>Those for one kind of work come first.</summary>
    public TimeSkipperData[] TimeSkips = [];

    /// <summary>Where an item stands in a list of costs or requirements.</summary>
    public readonly Dictionary<string, int> requirementItemOrder = [];

    public bool IsItemDefined(string id) => Find(id) is not null;

    public override void PrepareContent()
    {
        Load<ItemData>(ItemTableName, SetItems);
        Load<JsonElement>(ItemEffectsTableName, rows => Array.ForEach(rows, SetEffects));
        Load<ItemBuffEffectData>(ItemBuffEffectsTableName, rows => Array.ForEach(rows, AddBuff));
        Load<TimeskipData>(TimeskipTableName, rows => TimeSkips =
            [.. rows.Index().Where(row => IsItemDefined(row.Item.item_id))
                .Select(row => CreateTimeSkip(row.Item, row.Index)).OrderBy(skip => skip.order)]);

        foreach (var item in items.Where(item => item.hasExtraDescription))
            item.extraDescription = Describe(item);
    }

    ItemContent? Find(string id) => Array.Find(items, item => item.id == id);

    void SetItems(ItemData[] rows)
    {
        items = [.. rows.Select(CreateItem), new() { id = "item_invalid", spriteId = "icon_missing_item" }];
        requirementItemOrder.Clear();
        foreach (var item in items)
            requirementItemOrder[item.id] = item.naturalOrder + (item.category == ItemCategory.Meta ? items.Length : 0);
    }

    static ItemContent CreateItem(ItemData row, int index)
    {
        var category = categories.GetValueOrDefault(row.item_type ?? "", ItemCategory.None);
        return new()
        {
            id = row.item_id,
            naturalOrder = index,
            category = category,
            spriteId = string.IsNullOrEmpty(row.graphic_id) ? row.item_id : row.graphic_id,
            visibleInBackpack = row.visible_backpack,
            hasExtraDescription = category is ItemCategory.Resource or ItemCategory.SpeedUp or ItemCategory.Combat,
            usable = row.usable_backpack,
            useLimit = Items.MostAtOnce(row.use_limit),
        };
    }

    void SetEffects(JsonElement row)
    {
        if (Find(row.GetText("item_id")) is not { } item)
            return;

        var effects = effectColumns.Select(column =>
            new ItemContent.UseEffect(column.Effect, column.Type, row.GetWhole(column.Column)));
        item.useEffects = [.. effects.Where(effect => effect.amount > 0)];
    }

    void AddBuff(ItemBuffEffectData row)
    {
        if (Find(row.item_id) is { } item)
            item.useEffects = [.. item.useEffects, new(row.buff_id, ItemContent.UseEffectType.Buff, row.time)];
    }

    static TimeSkipperData CreateTimeSkip(TimeskipData row, int index)
    {
        var seconds = row.speedup_time ?? 0;
        var skip = new TimeSkipperData
        {
            id = row.item_id,
            devName = row.speedups_name,
            secondsToSkip = seconds,
            percentTimeToSkip = seconds > 0 ? 0 : (int)MathF.Ceiling((row.speedup_reduce_travel ?? 0) * 100),
            canTargetTravel = row.speedup_travel_time,
            canTargetBuildings = row.speedup_constructing,
            canTargetWallRepair = row.speedup_castle_wall,
            canTargetResearch = row.speedup_research,
            canTargetTroopTraining = row.speedup_army,
            canTargetTroopHealing = row.speedup_recovery_army,
            canTargetTrapTraining = row.speedup_building_traps,
            canTargetTrapHealing = row.speedup_recovery_traps,
            canTargetHeroGrade = row.speedup_hero_grade,
            canTargetHeroRank = row.speedup_hero_rank,
        };
        skip.targetCount = Enum.GetValues<TimeSkipTarget>()
            .Count(target => target > TimeSkipTarget.Travel && skip.CanTarget(target));
        skip.order = index + 100 * skip.targetCount;
        return skip;
    }

    string? Describe(ItemContent item)
    {
        if (item.useEffects is [var effect, ..])
            return effect.type == ItemContent.UseEffectType.Buff
                ? FormatHelper.FormatTimeMinimalSingleDescriptor(effect.amount)
                : GameFormatHelper.FormatLargeQuantity(effect.amount, 1);

        if (Array.Find(TimeSkips, skip => skip.id == item.id) is not { } timeSkip)
            return null;

        return timeSkip.GetSkipType() == TimeSkipType.Percentage
            ? FormatHelper.FormatPercentage(timeSkip.percentTimeToSkip / 100f)
            : FormatHelper.FormatTimeMinimalSingleDescriptor(timeSkip.secondsToSkip);
    }
}
