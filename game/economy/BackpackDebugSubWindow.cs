using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Store;

namespace Ostrevalde.Game.Economy;

/// <summary>The console's page about the items in the backpack.</summary>
public sealed class BackpackDebugSubWindow : DebugSubWindow
{
    string newItem = "";
    long newQuantity;
    int useQuantity = 1;
    string packResourceId = "food";

    static BackpackManager Backpack => BackpackManager.Instance;
    static InventoryManager Inventory => InventoryManager.Instance;
    static StoreManager Store => StoreManager.Instance;

    public override string Name => "Backpack";

    public override void OnGUI(IGui gui)
    {
        using var columns = gui.Row();
        using (gui.Scroll()) DrawItems(gui);
        using (gui.Column())
        {
            if (gui.Button("Refresh backpack")) Backpack.LoadBackpack();
            gui.Space(10);
            DrawUse(gui);
            gui.Space(10);
            DrawSetter(gui);
        }
    }

    void DrawItems(IGui gui)
    {
        if (Backpack.GetContainedInvalidIds() is { Count: > 0 } unknown)
        {
            gui.Box("Invalid items", Tone.Bad);
            foreach (var id in unknown) DrawUnknown(gui, id);
            gui.Space(20);
        }
        var items = Backpack.GetContainedIds();
        gui.Box(items.Count > 0 ? "Items" : "Empty");
        foreach (var id in items) DrawItem(gui, id);
    }

    void DrawItem(IGui gui, string id)
    {
        using var row = gui.Row();
        gui.Box($"{id} x{Backpack.GetQuantity(id)}");
        if (Inventory.GetItemContent(id) is not { usable: true } item) return;
        var quantity = Math.Min(useQuantity, item.useLimit);
        if (gui.Button($"Use x{quantity}")) Store.UseItem(new(id, quantity));
    }

    void DrawUse(IGui gui)
    {
        using (gui.Row())
        {
            gui.Box("Use quantity:");
            useQuantity = Math.Max(1, gui.Number(useQuantity));
        }
        using (gui.Row())
        {
            gui.Box("Total packed quantity of ");
            packResourceId = gui.Field(packResourceId);
            gui.Box($"{Store.GetTotalResourceQuantityInItems(packResourceId)}");
        }
    }

    static void DrawUnknown(IGui gui, string id)
    {
        using var row = gui.Row();
        gui.Box($"{id} x{Backpack.GetQuantity(id)}");
        if (gui.Button("Remove")) Backpack.DebugSetItems([new(id, 0)]);
    }

    void DrawSetter(IGui gui)
    {
        gui.Box("Debug set items");
        using (gui.Row())
        {
            newItem = gui.Field(newItem);
            newQuantity = gui.Number(newQuantity, width: 100);
            var tone = Inventory.IsItemDefined(newItem) ? Tone.Plain : Tone.Bright;
            if (gui.Button("Set", tone: tone)) Backpack.DebugSetItems([new(newItem, newQuantity)]);
        }
        gui.Space(50);
        if (gui.Button("Clear backpack")) Backpack.DebugClearItems();
    }
}
