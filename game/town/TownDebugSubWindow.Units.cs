using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Town;

/// <summary>The column about troops and traps.</summary>
partial class TownDebugSubWindow
{
    bool showsWounded, showsSetTroops, isAddingTroops;
    string newWounded = "", newTrap = "";
    int woundedQuantity, trapQuantity;
    List<UnitStack> newTroops = [];

    static UnitManager Units => UnitManager.Instance;

    static string[] TroopIds => [.. Units.GetUnitsContent(UnitType.Troop).Select(unit => unit.Id)];

    void DrawUnits(IGui gui)
    {
        gui.Box("Units");
        using (gui.Row())
        {
            if (gui.Button("Load units")) Units.LoadUnits();
            gui.Space();
            if (gui.Button("Print unit stats")) Units.DebugGetUnitStats();
        }
        DrawAtHome(gui, UnitType.Troop);
        DrawAtHome(gui, UnitType.Trap);
        gui.Space(20);
        DrawTraining(gui);
        if (gui.Toggle(ref showsWounded, "▼ Wounded units", "▶ Wounded units")) DrawWounded(gui);
        gui.Space(20);
        if (gui.Toggle(ref showsSetTroops, "▼ Set troops", "▶ Set troops")) DrawSetTroops(gui);
        gui.Space(20);
        gui.Box("Trap adding");
        DrawStack(gui, ref newTrap, ref trapQuantity);
        var isTrap = Units.IsUnitDefined(newTrap) && trapQuantity > 0;
        if (gui.Button("Add trap", enabled: isTrap)) Units.DebugAddTrap(new(newTrap, trapQuantity));
    }

    static void DrawAtHome(IGui gui, UnitType type)
    {
        gui.Space(10);
        gui.Box($"{type}s");
        var all = Units.GetUnitsContent(type).Select(unit => unit.Id);
        string[] atHome = [.. all.Where(id => Units.GetAvailableUnitQuantity(id) > 0)];
        if (atHome.Length == 0) gui.Box($"No {type}s");
        foreach (var id in atHome)
        {
            using var row = gui.Row();
            var available = Units.GetAvailableUnitQuantity(id);
            gui.Box($"{id} Total: {Units.GetUnitQuantity(id)} Avbl: {available}");
            if (type == UnitType.Troop && gui.Button($"Dismiss available ({available})")) Units.DismissUnits(id, available);
        }
    }

    static void DrawTraining(IGui gui)
    {
        var training = Units.GetOperation(UnitOperationType.Train, UnitType.Troop)
            ?? Units.GetOperation(UnitOperationType.Train, UnitType.Trap);
        if (training is null) return;
        gui.Box($"Training op: {training.FirstUnit} finish: {training.GetRemainingSeconds()}");
        var cost = Units.GetShortenTrainingHardCost(training.InstanceId);
        if (gui.Button($"Shorten op for hard: {cost}")) Units.ShortenTrainingWithHard(training.InstanceId);
    }

    void DrawWounded(IGui gui)
    {
        DrawWounded(gui, UnitType.Troop);
        DrawWounded(gui, UnitType.Trap);
        gui.Space(20);
        gui.Box("Debug add wounded units");
        DrawStack(gui, ref newWounded, ref woundedQuantity);
        if (gui.Button("Add")) Units.DebugAddWoundedUnits(new(newWounded, woundedQuantity));
    }

    static void DrawWounded(IGui gui, UnitType type)
    {
        using (gui.Row())
        {
            gui.Box($"Wounded {type}s: {Units.GetTotalWoundedUnitQuantity(type)}");
            if (gui.Button("Clear")) Units.DebugClearWoundedUnits(type);
        }
        foreach (var unit in Units.GetUnitsContent(type))
            if (Units.GetWoundedUnitQuantity(unit.Id) is > 0 and var wounded) DrawPatients(gui, new(unit.Id, wounded));
        if (Units.GetOperation(UnitOperationType.Heal, type) is { } healing) DrawHealing(gui, healing);
    }

    static void DrawPatients(IGui gui, UnitStack wounded)
    {
        using var row = gui.Row();
        gui.Box($"Wounded {wounded}");
        if (gui.Button("Heal 1")) Units.HealUnit([new(wounded.id, 1)], useHard: false);
        if (gui.Button("Heal all")) Units.HealUnit([wounded], useHard: false);
    }

    static void DrawHealing(IGui gui, UnitManager.Operation healing)
    {
        gui.Box($"Heal op active until: {healing.FinishTime}");
        using var row = gui.Row();
        if (gui.Button("Cancel")) Units.CancelHealing(healing.InstanceId);
        if (gui.Button("Shorten for items")) Units.ShortenHealingWithItems(healing.InstanceId, "speedup_1m", 1);
        if (gui.Button("Shorten for hard")) Units.ShortenHealingWithHard(healing.InstanceId);
    }

    void DrawSetTroops(IGui gui)
    {
        using (gui.Row())
        {
            if (gui.Button("Clear")) newTroops = [];
            if (gui.Button("Copy current")) CopyCurrent();
        }
        for (var i = 0; i < newTroops.Count; i++)
        {
            using var row = gui.Row();
            gui.Box(newTroops[i].id);
            newTroops[i] = newTroops[i] with { quantity = gui.Number(newTroops[i].quantity, width: 100) };
            if (gui.Button("-")) newTroops.RemoveAt(i--);
        }
        if (gui.Toggle(ref isAddingTroops, "Stop adding", "+"))
            foreach (var id in TroopIds.Except(newTroops.Select(stack => stack.id)))
                if (gui.Button(id)) newTroops = [.. newTroops, new(id, 0)];
        if (gui.Button("Confirm set troops")) Units.DebugSetTroops([.. newTroops]);
    }

    void CopyCurrent()
    {
        // Those who march are not set: they would come home as well.
        var atHome = TroopIds.Select(id => new UnitStack(id, Units.GetAvailableUnitQuantity(id)));
        newTroops = [.. atHome.Where(stack => stack.quantity > 0)];
    }

    static void DrawStack(IGui gui, ref string id, ref int quantity)
    {
        using var row = gui.Row();
        gui.Box("id");
        id = gui.Field(id);
        gui.Box("quantity");
        quantity = gui.Number(quantity, width: 100);
    }
}
