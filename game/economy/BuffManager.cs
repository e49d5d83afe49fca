namespace Ostrevalde.Game.Economy;

/// <summary>What strengthens the player for a while.</summary>
public sealed class BuffManager : MonoSingleton<BuffManager>
{
    public static event Action? BuffsChangedEvent;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
