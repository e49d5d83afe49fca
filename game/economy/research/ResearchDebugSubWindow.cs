using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Economy;

/// <summary>The console's page about technologies, and what they are good for.</summary>
public sealed class ResearchDebugSubWindow : DebugSubWindow
{
    string? selectedTechId;

    static ResearchManager Research => ResearchManager.Instance;

    public override string Name => "Research";

    public override void OnGUI(IGui gui)
    {
        using (gui.Row())
        {
            if (gui.Button("Refresh")) Research.LoadStatus();
            gui.Space();
            if (gui.Button("Debug unlock all")) Research.DebugUnlockAll();
            if (gui.Button("Debug lock all")) Research.DebugLockAll();
        }
        using var columns = gui.Row();
        using (gui.Scroll()) DrawTechnologies(gui);
        using (gui.Scroll()) DrawDetails(gui);
        using (gui.Scroll()) DrawEffects(gui);
    }

    void DrawTechnologies(IGui gui)
    {
        foreach (var id in Research.GetAllTechIds())
        {
            var level = Research.GetUnlockedTechLevel(id);
            if (gui.Choice($"{id} | {(level > 0 ? $"Lv {level}" : "Not researched")}", id == selectedTechId))
                selectedTechId = id;
        }
    }

    void DrawDetails(IGui gui)
    {
        if (Research.GetOperation() is { } operation) DrawOperation(gui, operation);
        else gui.Box("No operation active");
        gui.Space(10);
        gui.Box($"Selected tech: {selectedTechId}");
        if (selectedTechId is null) return;
        var level = Research.GetUnlockedTechLevel(selectedTechId);
        var next = Research.GetTechContent(selectedTechId, level + 1);
        gui.Box($"Current level: {level}");
        gui.Box($"Time to research: {Research.GetTechResearchDuration(next)}");
        if ((next ?? Research.GetTechContent(selectedTechId, level)) is { } known) gui.Box($"Category: {known.category}");
        if (next is not null) DrawNext(gui, next);
    }

    static void DrawOperation(IGui gui, ResearchManager.Operation operation)
    {
        gui.Box("Operation active");
        gui.Box($"Target: {operation.TargetId} {operation.TargetLevel}");
        gui.Box($"Finished in: {operation.GetRemainingSeconds()}s");
        using var row = gui.Row();
        if (gui.Button("Cancel")) Research.CancelResearch(operation.InstanceId);
        if (gui.Button("Speedup with speedup_1m")) Research.ShortenResearchWithItems(operation.InstanceId, "speedup_1m", 1);
        if (gui.Button($"Speedup with {Research.GetShortenResearchHardCost()} hard"))
            Research.ShortenResearchWithHard(operation.InstanceId);
    }

    static void DrawNext(IGui gui, TechnologyContent next)
    {
        using (gui.Row())
        {
            using (gui.Column()) DrawRequirements(gui, next);
            using (gui.Column()) DrawCost(gui, next);
        }
        using var buttons = gui.Row();
        DrawStart(gui, "Start research", next.id, useHard: false);
        DrawStart(gui, "Start research for hard", next.id, useHard: true);
    }

    static void DrawStart(IGui gui, string label, string id, bool useHard)
    {
        if (gui.Button(label, enabled: Research.CanStartResearch(id, useHard))) Research.StartResearch(id, useHard);
    }

    static void DrawRequirements(IGui gui, TechnologyContent next)
    {
        gui.Box($"Academy req: {next.academyLevelReq}");
        gui.Box(next.techRequirements.Length == 0 ? "Tech req: None" : "Tech reqs");
        foreach (var needed in next.techRequirements) gui.Box($"{needed.id} Lv{needed.lvl}");
    }

    static void DrawCost(IGui gui, TechnologyContent next)
    {
        gui.Box(next.cost.Length == 0 ? "Cost: None" : "Cost");
        foreach (var stack in next.cost) gui.Box($"{stack}");
        if (next.cost.Length > 0) gui.Box($"... or {Research.GetTechHardCost(next)}x hard");
    }

    static void DrawEffects(IGui gui)
    {
        if (gui.Button("Print server effects")) Research.LoadDebugEffectSummary();
        gui.Space(20);
        gui.Box("Effects");
        var effects = Research.GetEffects();
        if (effects.Count == 0) gui.Box("None");
        foreach (var effect in effects) gui.Box($"{effect.id} -> {effect.strVal ?? $"{effect.numVal}"}");
    }
}
