using Ostrevalde.Game.Content;
using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Kingdom;

/// <summary>Marches: those of others that come, and the player's own.</summary>
partial class KingdomMapDebugSubWindow
{
    static readonly (string Label, float Percent)[] shortenings = [("100%", 1), ("50%", 0.5f), ("-50%", -0.5f),
        ("-100%", -1)];

    static MapContentHandler Content => ContentHandler.Instance.mapContent;

    static void DrawExpeditions(IGui gui)
    {
        DrawHostileExpeditions(gui);
        gui.Space(20);
        DrawOwnExpeditions(gui);
        gui.Space(20);
        DrawRallyTimes(gui);
        gui.Space(20);
        DrawRallies(gui);
        gui.Space(20);
        DrawAssists(gui);
    }

    static void DrawRallyTimes(IGui gui)
    {
        gui.Box("Default rally time");
        using var row = gui.Row();
        foreach (var (id, time) in Content.rallyTimes)
            if (gui.Choice($"{id} | {time}", id == Content.DefaultRallyTimeId)) Content.DefaultRallyTimeId = id;
    }

    static void DrawHostileExpeditions(IGui gui)
    {
        using (gui.Row())
        {
            gui.Box($"Hostile expeditions: {Map.incomingExpeditions.Count}");
            gui.Box($"Dirty?: {Map.IncomingExpeditionsDirty}");
            if (gui.Button($"Get watchtower info (lvl {Map.incomingDetectionLevel})")) Map.LoadHostileExpeditions();
        }
        if (Map.incomingExpeditions.Count == 0) gui.Box("None");
        foreach (var march in Map.incomingExpeditions)
        {
            gui.Box($"{march.baseExpedition?.instanceId}");
            if (!march.hasExtraInfo) continue;
            gui.Box($"unit quantity: {march.unitTotalQuantity}");
            gui.Box($"units: {march.units.ToPrintableString()}");
        }
    }

    static void DrawOwnExpeditions(IGui gui)
    {
        using (gui.Row())
        {
            var count = $"{Map.GetOwnExpeditionCount()}/{Map.maxOwnExpeditionCount}";
            gui.Box($"Own expeditions: {count} ({Map.extraRallyExpeditionCount} joined rallies)");
            gui.Box($"Dirty?: {Map.OwnExpeditionsDirty}");
            if (gui.Button("Refresh")) Map.LoadOwnExpeditions();
        }
        if (Map.ownExpeditions.Count == 0) gui.Box("None");
        foreach (var march in Map.ownExpeditions.ToArray()) DrawOwnExpedition(gui, march);
    }

    static void DrawOwnExpedition(IGui gui, ExpeditionOwn march)
    {
        var target = march.baseExpedition.target;
        gui.Box($"id: {march.instanceId} T: x: {target.x}, y: {target.y} {march.locationId} lv{march.locationLevel}");
        gui.Box($"units: {march.army.units.ToPrintableString()}\nheroes: {march.army.heroes.ToPrintableString()}");
        if (march.baseExpedition.task == ExpeditionTask.Gather && !march.baseExpedition.IsMoving())
            DrawGathering(gui, march);
        using (gui.Row())
        {
            gui.Box("Shorten");
            foreach (var (label, percent) in shortenings)
                if (gui.Button(label, width: 80)) Map.DebugShortenExpedition(march.instanceId, percent);
        }
        gui.Space(10);
    }

    static void DrawGathering(IGui gui, ExpeditionOwn march)
    {
        var gathered = Map.GetExpeditionGatherInfo(march.instanceId);
        var soFar = gathered?.GetCapacityUsedAt(GameTime.UtcNow);
        gui.Box(gathered is null ? "No gather progress" : $"Gather progress: {soFar} / {gathered.capacityTotal}");
    }
}
