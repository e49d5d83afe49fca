namespace Ostrevalde.Game.Heroes;

/// <summary>The campaign's stages and the player's stars.</summary>
public sealed class CampaignManager : MonoSingleton<CampaignManager>
{
    public static readonly Event<ItemStack[]> MilestoneRewardEvent = new();

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
