namespace Ostrevalde.Game.Devtools;

// Battles that are kept, or carried elsewhere as text.
partial class ServerBattleTester
{
    const string PrefsKey = "BattleInputPreset_";

    readonly string[] presets = ["", "", "", "", ""];

    void LoadPresets()
    {
        for (var slot = 0; slot < presets.Length; slot++) presets[slot] = World.Host.Settings.Read(PrefsKey + slot) ?? "";
    }

    void DrawPresets(IGui gui)
    {
        gui.Box("Presets");
        using (gui.Row())
        {
            for (var slot = 0; slot < presets.Length; slot++)
                if (gui.Button($"S{slot}")) SavePreset(slot, Write(input));
            for (var slot = 0; slot < presets.Length; slot++)
                if (gui.Button($"L{slot}", presets[slot] != "")) SetPreset(presets[slot]);
        }
        using var row = gui.Row();
        if (gui.Button("Copy")) ClipboardHelper.CopyToClipboard(Write(input));
        if (gui.Button("Paste")) SetPreset(ClipboardHelper.PasteFromClipboard());
        if (gui.Button("Reset")) input = new();
    }

    void SavePreset(int slot, string text)
    {
        presets[slot] = text;
        World.Host.Settings.Write(PrefsKey + slot, text);
    }

    /// <summary>A text that is no battle changes nothing.</summary>
    void SetPreset(string text) => input = Read(text) is { } battle ? Complete(battle) : input;
}
