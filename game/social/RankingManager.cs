namespace Ostrevalde.Game.Social;

/// <summary>Who is the strongest.</summary>
public sealed class RankingManager : MonoSingleton<RankingManager>
{
    public static event Action? RankingsChangedEvent;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
