using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Main;
using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Devtools;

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
            Open(Window.Type.TimeSkipSummary, new TimeSkipSummaryWindow.Data([new("speedup_60m", 1), new("speedup_10m", 3), new("speedup_1m", 5)], () => { }));
        });
        Scenes.Add("how many", () => Open(Window.Type.QuantityPicker, HowMany(required: null)));
        Scenes.Add("how many, too few", () => Open(Window.Type.QuantityPicker, HowMany(required: new("wood", 250_000))));
    }

    static void SpeedUp(params (string, long)[] owned)
    {
        SampleTown.Build("human", 5, 20);
        SampleBag.Own(owned);
        var work = new BuildingManager.Operation(BuildingOperationType.Upgrade, "castle 30 17", 9000, GameTime.UtcNow.AddMinutes(95));
        Open(Window.Type.TimeSkip, new TimeSkipWindow.Data(TimeSkipTarget.Building, work));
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

    static void Open(Window.Type type, Window.IData data)
    {
        if (!WindowController.HasInstance)
        {
            SampleBag.Fill();
            MainScreen.Build(World.Current);
        }
        WindowController.Instance.ForceOpen(null, type, data: data);
    }
}
