using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Town;

/// <summary>The console's page about troops, buildings, stocks and buffs.</summary>
public sealed partial class TownDebugSubWindow : DebugSubWindow
{
    bool showsBuildings, showsStatistics;
    string? changedBuilding;
    int newLevel, newWallHp;
    Dictionary<string, double> newResources = [];

    static BuildingManager Buildings => BuildingManager.Instance;
    static GameResourceManager Resources => GameResourceManager.Instance;
    static InventoryManager Inventory => InventoryManager.Instance;
    static BuffManager Buffs => BuffManager.Instance;
    static ResourceHandler Models => ResourceHandler.Instance;

    public override string Name => "Town/Units";

    /// <summary>What was typed stays as long as there are the same resources.</summary>
    protected override void OnEnabled()
    {
        string[] ids = [.. Resources.GetResourceIds(), GameConstants.HardCurrencyId];
        if (ids.Length != newResources.Count) newResources = ids.ToDictionary(id => id, _ => 0d);
    }

    public override void OnGUI(IGui gui)
    {
        using var columns = gui.Row();
        using (gui.Scroll()) DrawUnits(gui);
        using (gui.Scroll()) DrawTown(gui);
        using (gui.Column()) DrawBuffs(gui);
    }

    void DrawTown(IGui gui)
    {
        gui.Box("Buildings");
        if (gui.Button("Load buildings")) Buildings.LoadTownStatus();
        if (gui.Button($"Log pooled models : {Models.GetPrefabPoolSize()}")) Models.LogPrefabPoolSize();
        gui.Space(20);
        DrawWall(gui);
        gui.Space(20);
        DrawResources(gui);
        gui.Space(20);
        if (gui.Toggle(ref showsBuildings, "Buildings status: Hide", "Buildings status: Show"))
            foreach (var building in Buildings.GetBuildings().ToArray()) DrawBuilding(gui, building);
        gui.Space(20);
        if (gui.Toggle(ref showsStatistics, "Stats summary: Hide", "Stats summary: Show")) DrawStatistics(gui);
    }

    void DrawWall(IGui gui)
    {
        var wall = Buildings.GetWallRepairInfo();
        gui.Box($"Wall hp: {wall.hp} / {wall.maxHp}");
        if (wall.hp < wall.maxHp) DrawRepair(gui, wall);
        gui.Space(20);
        gui.Box("Debug set hp:");
        using var row = gui.Row();
        newWallHp = gui.Number(newWallHp);
        if (gui.Button("Set")) Buildings.DebugSetWallHp(newWallHp);
    }

    static void DrawRepair(IGui gui, WallRepairInfo wall)
    {
        var isRepairing = wall.repairStartTime <= GameTime.UtcNow;
        gui.Box(isRepairing ? $"Repairing at {wall.hpPerSecond:0.00} per s" : $"Repair start at: {wall.repairStartTime}");
        gui.Box($"Full hp at: {wall.repairEndTime}");
        if (TimeSkipManager.Instance.GetItemIds(TimeSkipTarget.WallRepair, onlyAvailable: true) is not [var item, ..])
            return;
        if (gui.Button("Repair wall")) Buildings.ShortenWallRepairWithItems(new ItemStack(item, 1));
    }

    void DrawResources(IGui gui)
    {
        gui.Box("Debug set resources");
        foreach (var id in newResources.Keys)
        {
            using var row = gui.Row();
            gui.Box(id, width: 120);
            newResources[id] = gui.Number(newResources[id]);
        }
        using (gui.Row())
        {
            if (gui.Button("Zero values")) SetAll(_ => 0);
            if (gui.Button("Current values"))
                SetAll(id => Resources.IsResource(id) ? Resources.GetExact(id) : Inventory.GetItemQuantity(id));
            if (gui.Button("Set")) SendResources();
        }
    }

    void SetAll(Func<string, double> value) => newResources = newResources.Keys.ToDictionary(id => id, value);

    void SendResources()
    {
        var stocks = newResources.Where(pair => Resources.IsResource(pair.Key));
        Buildings.DebugSetResources([.. stocks.Select(pair => new ResourceStackResponse(pair.Key, pair.Value))]);
        BackpackManager.Instance.DebugSetItems(
            [new(GameConstants.HardCurrencyId, (long)newResources[GameConstants.HardCurrencyId])]);
    }

    void DrawBuilding(IGui gui, Building building)
    {
        using var row = gui.Row();
        gui.Box($"{building.id} lv{building.level}");
        if (DebugGUI.Enabled) gui.Box(building.instanceId);
        if (changedBuilding == building.instanceId) DrawLevel(gui);
        else
        {
            if (gui.Button("Change level"))
            {
                changedBuilding = building.instanceId;
                newLevel = building.level;
            }
            var canGo = Buildings.GetBuildingContent(building.id, building.level)?.buildable == true;
            if (gui.Button("Demolish", enabled: canGo)) Buildings.DebugDemolishBuilding(building.instanceId);
        }
    }

    void DrawLevel(IGui gui)
    {
        newLevel = gui.Number(newLevel, width: 60);
        if (gui.Button("Change")) Buildings.DebugChangeBuildingLevel(changedBuilding!, newLevel);
        if (gui.Button("Cancel")) changedBuilding = null;
    }

    static void DrawStatistics(IGui gui)
    {
        var statistics = Buildings.GetTotalBuildingStats();
        if (statistics.Count == 0) gui.Box("None");
        foreach (var (id, value) in statistics) gui.Box($"{id} => {value}");
    }

    static void DrawBuffs(IGui gui)
    {
        using (gui.Row())
        {
            gui.Box("Active buffs");
            if (gui.Button("Reset")) Buffs.DebugResetAllBuffs();
        }
        if (Buffs.GetActiveBuffs().Count == 0) gui.Box("None");
        foreach (var buff in Buffs.GetActiveBuffs())
        {
            using var row = gui.Row();
            gui.Box(buff.id);
            gui.Box($"Ends at: {buff.endTime}");
            gui.Box($"Seconds: {DateTimeUtils.GetSecondsBetweenDates(GameTime.UtcNow, buff.endTime)}");
        }
        gui.Box("Active effects");
        if (Buffs.GetActiveEffects().Count == 0) gui.Box("None");
        foreach (var (id, value) in Buffs.GetActiveEffects()) gui.Box($"{id}: {value}");
    }
}
