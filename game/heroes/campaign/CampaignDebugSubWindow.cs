using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Heroes;

/// <summary>The console's page that opens stages of the campaign, and closes them again.</summary>
public sealed class CampaignDebugSubWindow : DebugSubWindow
{
    const float Width = 240;

    (string Text, Action Run)? question;
    string chapterLabel = "", stageLabel = "", starLabel = "";
    bool hardToggle;

    static CampaignManager Campaign => CampaignManager.Instance;

    public override string Name => "Campaign";

    protected override void OnDisabled() => question = null;

    public override void OnGUI(IGui gui)
    {
        using (gui.Row())
        {
            using (gui.Column(Width)) DrawResets(gui);
            using (gui.Column(2 * Width)) DrawQuestion(gui);
        }
        gui.Space(30);
        using var row = gui.Row();
        using (gui.Column(2 * Width)) DrawStage(gui);
    }

    void DrawResets(IGui gui)
    {
        if (gui.Button("Reset all progress")) question = ("reset all progress", Campaign.DebugSendResetAll);
        if (gui.Button("Reset chapter milestones")) question = ("reset chapter milestones", Campaign.DebugSendResetChapters);
        if (gui.Button("Reset stage completions")) question = ("reset stage completions", Campaign.DebugSendResetStages);
    }

    void DrawQuestion(IGui gui)
    {
        if (question is not { } asked) return;
        gui.Box($"Are you sure you want to {asked.Text}?", Tone.Bad);
        var isConfirmed = gui.Button("Confirm");
        var isRefused = gui.Button("Cancel");
        if (isConfirmed || isRefused) question = null;
        if (isConfirmed) asked.Run();
    }

    void DrawStage(IGui gui)
    {
        chapterLabel = Edit(gui, "Chapter", chapterLabel);
        stageLabel = Edit(gui, "Stage", stageLabel);
        using (gui.Row())
        {
            gui.Box("Difficulty", width: Width);
            gui.Toggle(ref hardToggle, "Hard", "Normal");
        }
        starLabel = Edit(gui, "Stars", starLabel);
        var isStage = int.TryParse(chapterLabel, out var chapter) & int.TryParse(stageLabel, out var stage);
        var isResult = int.TryParse(starLabel, out var stars) && stars is >= 0 and <= 3;
        if (gui.Button("Reset & Unlock", enabled: isStage)) Campaign.DebugSendUnlockStage(chapter, stage, hardToggle);
        if (gui.Button("Force result with stars", enabled: isStage && isResult)) ForceResult(chapter, stage, stars);
    }

    static string Edit(IGui gui, string name, string text)
    {
        using var row = gui.Row();
        gui.Box(name, width: Width);
        return gui.Field(text);
    }

    void ForceResult(int chapter, int stage, int stars)
    {
        var mode = hardToggle ? Campaign.state.Hard : Campaign.state.Normal;
        if (CampaignMap.Find(mode, chapter, stage) is not { } found) return;
        WindowController.Instance.Open(null, Window.Type.CampaignHeroSelect, data: CampaignSelectHeroesWindow.For(found) with
        {
            callbackSelectedHeroes = heroes =>
            {
                SelectHeroesWindow.CampaignHeroSelection = heroes;
                Campaign.DebugForceStage(found, heroes, stars);
            },
        });
    }
}
