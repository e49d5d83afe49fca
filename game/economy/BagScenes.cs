using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Main;
using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Economy;

/// <summary>The windows in which things are used, bought and spent.</summary>
sealed class BagScenes : ISceneFile
{
    public void Add()
    {
        Scenes.Add("speed up", () => SpeedUp(("speedup_1m", 12), ("speedup_10m", 3), ("speedup_build_30m", 1)));
        Scenes.Add("speed up, nothing owned", () => SpeedUp());
        Scenes.Add("speed up, summary", () =>
        {
            SpeedUp(("speedup_1m", 12), ("speedup_10m", 3), ("speedup_60m", 1));
            Open(Window.Type.TimeSkipSummary,
                new TimeSkipSummaryWindow.Data([new("speedup_60m", 1), new("speedup_10m", 3), new("speedup_1m", 5)],
                    () => { }));
        });
        Scenes.Add("bag", () => Bag(InventoryWindow.Category.Backpack, ItemCategory.Resource, ("pack_food_1", 12),
            ("pack_wood_2", 1), ("pack_gold_1", 3)));
        Scenes.Add("bag, speed-ups", () => Bag(InventoryWindow.Category.Backpack, ItemCategory.SpeedUp, ("speedup_1m", 12),
            ("speedup_build_30m", 1)));
        Scenes.Add("bag, empty", () => Bag(InventoryWindow.Category.Backpack, ItemCategory.Chest));
        Scenes.Add("bag, shop", () => Bag(InventoryWindow.Category.Premium, ItemCategory.SpeedUp, ("speedup_1m", 12)));
        Scenes.Add("missing wood", () =>
            Open(Window.Type.MissingResource, new MissingResourceWindow.Data("wood", 24_000), ("pack_wood_1", 8)));
        Scenes.Add("stockpile",
            () => Open(Window.Type.ResourceStockpile, new StockpileWindow.Data("gold"), ("pack_gold_1", 8)));
        Scenes.Add("stockpile, Moonstones",
            () => Open(Window.Type.ResourceStockpile, new StockpileWindow.Data(GameConstants.HardCurrencyId)));
        Scenes.Add("received", () => Receive(new("speedup_10m", 1), new("pack_wood_1", 3)));
        Scenes.Add("received, much", () => Receive([.. new[] { "food", "stone", "wood", "ore", "gold", "speedup_1m" }
            .Select(id => new ItemStack(id, 217))]));
        Scenes.Add("how many", () => Open(Window.Type.QuantityPicker, HowMany(required: null)));
        Scenes.Add("how many, too few", () => Open(Window.Type.QuantityPicker, HowMany(required: new("wood", 250_000))));
    }

    static void Receive(params ItemStack[] items) =>
        Open(Window.Type.ItemPopup, new ItemPopupWindow.Data("text_items_claimed", items));

    static void SpeedUp(params (string, long)[] owned)
    {
        SampleTown.Build("human", 5, 20);
        var work = new BuildingManager.Operation(BuildingOperationType.Upgrade, "castle 30 17", 9000,
            GameTime.UtcNow.AddMinutes(95));
        Open(Window.Type.TimeSkip, new TimeSkipWindow.Data(TimeSkipTarget.Building, work), owned);
    }

    static QuantityPickerWindow.Data HowMany(ItemStack? required) => new()
    {
        title = LocalizationManager.GetText("text_use_stack_title"),
        quantityMax = 18,
        startQuantity = 7,
        usedSprite = ResourceHandler.Instance.GetSprite("icon_pack_wood_2"),
        usedExtraInfo = "10 K",
        totalTextId = "text_use_item_stack_total",
        totalSprite = ResourceHandler.Instance.GetResourceIcon("wood"),
        totalGetter = count => count * 10_000,
        requiredItem = required,
        delegateAccept = _ => { },
    };

    static void Bag(InventoryWindow.Category category, ItemCategory kind, params (string, long)[] owned) =>
        Open(Window.Type.Inventory, new InventoryWindow.Data(category, kind), owned);

    static void Open(Window.Type type, Window.IData data, params (string, long)[] owned)
    {
        if (!WindowController.HasInstance)
        {
            SampleBag.Fill();
            MainScreen.Build(World.Current);
        }
        SampleBag.Own(owned);
        WindowController.Instance.ForceOpen(null, type, data: data);
    }
}
