using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Economy;

/// <summary>The console's page about the items in the backpack.</summary>
public sealed class BackpackDebugSubWindow : DebugSubWindow
{
    string newItem = "";
    long newQuantity;

    static BackpackManager Backpack => BackpackManager.Instance;
    static InventoryManager Inventory => InventoryManager.Instance;

    public override string Name => "Backpack";

    public override void OnGUI(IGui gui)
    {
        using var columns = gui.Row();
        using (gui.Scroll()) DrawItems(gui);
        using (gui.Column())
        {
            if (gui.Button("Refresh backpack")) Backpack.LoadBackpack();
            gui.Space(10);
            DrawSetter(gui);
        }
    }

    static void DrawItems(IGui gui)
    {
        if (Backpack.GetContainedInvalidIds() is { Count: > 0 } unknown)
        {
            gui.Box("Invalid items", Tone.Bad);
            foreach (var id in unknown) DrawUnknown(gui, id);
            gui.Space(20);
        }
        var items = Backpack.GetContainedIds();
        gui.Box(items.Count > 0 ? "Items" : "Empty");
        foreach (var id in items) gui.Box($"{id} x{Backpack.GetQuantity(id)}");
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
