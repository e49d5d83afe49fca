namespace Ostrevalde.Game.Devtools;

/// <summary>What developers and testers reach for. It exists for them alone.</summary>
sealed class DevtoolsDomain : IDomain
{
    public void Describe() =>
        WindowTable.Add(Window.Type.Debug, WindowRules.Small with { Zooms = false, Dims = false },
            () => new DebugWindow());
}
