namespace Ostrevalde.Game.Devtools;

/// <summary>While its object exists, the left Alt key shows what developers want to see, and lets the maps' cameras go farther.</summary>
public sealed class DebugGUI : Component
{
    static DebugGUI? instance;

    public static bool Enabled => instance.IsAlive() && instance.World.Input.IsHeld(Key.Alt);

    protected override void OnCreated() => instance = this;
}
