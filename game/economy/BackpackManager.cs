namespace Ostrevalde.Game.Economy;

/// <summary>The items that the player owns.</summary>
public sealed class BackpackManager : MonoSingleton<BackpackManager>
{
    public static event Action? ChangedEvent;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
