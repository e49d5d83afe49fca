namespace Ostrevalde.Game.Social;

/// <summary>Mail and reports.</summary>
public sealed class InboxManager : MonoSingleton<InboxManager>
{
    public static readonly Event InfoChangedEvent = new();
    public static readonly Event<ItemStack[]> RewardClaimedEvent = new();

    public int GetUnreadMessageCount() => 0;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
