namespace Ostrevalde.Game.Devtools;

/// <summary>A page of the console. It stands in the folder of its domain, and the console finds it by itself.</summary>
/// <remarks>
/// It lives as long as the console, so fields keep what was typed. It runs while the console is open, whichever page is
/// shown: follow events in OnEnabled.
/// </remarks>
public abstract class DebugSubWindow : Component
{
    /// <summary>What its tab says.</summary>
    public abstract string Name { get; }

    /// <summary>Shows the state of managers as it is now, and calls their operations. It never builds a request.</summary>
    public abstract void OnGUI(IGui gui);
}
