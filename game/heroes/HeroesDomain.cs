using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Heroes;

/// <summary>Heroes and their campaign.</summary>
sealed class HeroesDomain : IDomain
{
    public void Describe()
    {
        WindowTable.Plan(WindowRules.Large, Window.Type.HeroSelect, Window.Type.CampaignStageReward, Window.Type.CampaignHeroSelect);
        WindowTable.Plan(WindowRules.Full, Window.Type.HeroList, Window.Type.HeroDetails, Window.Type.HeroLeaderSelect, Window.Type.CampaignChapter);
        WindowTable.Plan(WindowRules.Full with { Group = Window.ExclusivityFlag.Screen, Dims = false }, Window.Type.Campaign);

        Badges.Add(AlertIndicator.AlertType.HeroUpgrade, () => HeroManager.Instance.AnyHeroUpgradable() ? 1 : 0,
            HeroManager.HeroesUpdatedEvent, BackpackManager.ChangedEvent);
        Notices.Add(CampaignManager.MilestoneRewardEvent, RewardPopup.Show);
    }
}
