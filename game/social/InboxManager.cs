namespace Ostrevalde.Game.Social;

/// <summary>Mail and reports.</summary>
public sealed class InboxManager : MonoSingleton<InboxManager>
{
    public static event Action? InfoChangedEvent;
    public static event Action<ItemStack[]>? RewardClaimedEvent;

    public int GetUnreadMessageCount() => 0;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
