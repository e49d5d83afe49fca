namespace Ostrevalde.Game.Economy;

/// <summary>Uses speed-ups on whatever runs.</summary>
public sealed class TimeSkipManager : MonoSingleton<TimeSkipManager>
{
    public static event Action? TimeSkipUsedEvent;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
