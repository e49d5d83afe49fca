namespace Ostrevalde.Game.Heroes;

/// <summary>The player's heroes and their leader.</summary>
public sealed class HeroManager : MonoSingleton<HeroManager>
{
    public static event Action? HeroesUpdatedEvent;
    public static event Action? LeaderUpdatedEvent;

    public Hero? GetLeader() => null;
    public long GetTotalMight() => 0;
    public float GetLeaderPerkValue(string perkId) => 0;
    public bool AnyHeroUpgradable() => false;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
