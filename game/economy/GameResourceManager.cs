namespace Ostrevalde.Game.Economy;

/// <summary>The stockpiles of the player's resources.</summary>
public sealed class GameResourceManager : MonoSingleton<GameResourceManager>
{
    public static event Action? ChangedEvent;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
