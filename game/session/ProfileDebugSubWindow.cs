using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Session;

/// <summary>The console's page about level, experience and statistics.</summary>
public sealed class ProfileDebugSubWindow : DebugSubWindow
{
    string expToAdd = "100";

    static UserProfileManager Profile => UserProfileManager.Instance;

    public override string Name => "Profile";

    public override void OnGUI(IGui gui)
    {
        using var columns = gui.Row();
        using (gui.Column()) DrawStatistics(gui);
        using (gui.Column()) DrawLevel(gui);
    }

    static void DrawStatistics(IGui gui)
    {
        using (gui.Row())
        {
            gui.Box("Stats");
            if (gui.Button("Load")) Profile.LoadStats();
        }
        using (gui.Scroll())
            foreach (var (id, value) in Profile.GetStats().ToArray()) DrawStatistic(gui, id, value);
        if (gui.Button("Reset all", tone: Tone.Bad)) Profile.DebugResetAllStats();
    }

    static void DrawStatistic(IGui gui, string id, int value)
    {
        using var row = gui.Row();
        gui.Box(id);
        gui.Box($"{value}", width: 120);
        if (gui.Button("Reset")) Profile.DebugResetStatValue(id);
    }

    void DrawLevel(IGui gui)
    {
        var info = Profile.GetLevelInfo();
        gui.Box("Level info");
        gui.Box($"Level: {info.level}{(info.hasNextLevel ? "" : " (MAX)")}");
        gui.Box($"Exp: {info.exp}{(info.hasNextLevel ? $" / {info.expToNextLevel}" : "")}");
        gui.Space(40);
        using (gui.Row())
        {
            if (gui.Button("Add 100 exp")) Profile.DebugAddUserExp(100);
            if (gui.Button("Add 10000 exp")) Profile.DebugAddUserExp(10000);
            gui.Space();
            if (gui.Button("Reset exp")) Profile.DebugResetUserExp();
        }
        using (gui.Row())
        {
            expToAdd = gui.Field(expToAdd);
            if (gui.Button("Add exp", enabled: int.TryParse(expToAdd, out var amount))) Profile.DebugAddUserExp(amount);
        }
    }
}
