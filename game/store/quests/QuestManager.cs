namespace Ostrevalde.Game.Store;

/// <summary>Main, daily and weekly quests.</summary>
public sealed class QuestManager : MonoSingleton<QuestManager>
{
    public static readonly Event ChangedEvent = new();
    public static readonly Event<ItemStack[]> RewardReceivedEvent = new();

    public long GetTotalMight() => 0;
    public int GetClaimableQuestCount() => Enum.GetValues<QuestType>().Sum(GetClaimableQuestCount);
    public int GetClaimableQuestCount(QuestType type) => 0;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
