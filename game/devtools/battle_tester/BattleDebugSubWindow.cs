namespace Ostrevalde.Game.Devtools;

/// <summary>The console's way to battles that nobody has in the game.</summary>
public sealed class BattleDebugSubWindow : DebugSubWindow
{
    public override string Name => "Battles";

    public override void OnGUI(IGui gui)
    {
        foreach (var name in BattleTools.Names)
            if (gui.Button(name)) BattleTools.Load(World, name);
    }
}
