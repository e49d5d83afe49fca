using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Heroes;

/// <summary>Heroes and their campaign.</summary>
sealed class HeroesDomain : IDomain
{
    public void Describe()
    {
        Managers.Add(HeroManager.Create, CampaignManager.Create);

        WindowTable.Add(Window.Type.HeroList, WindowRules.Full, () => new HeroListWindow());
        WindowTable.Add(Window.Type.HeroDetails, WindowRules.Full, () => new HeroDetailsWindow());
        WindowTable.Add(Window.Type.HeroLeaderSelect, WindowRules.Full, () => new HeroLeaderSelectWindow());
        WindowTable.Add(Window.Type.HeroExpAdd, WindowRules.Small, () => new HeroExpWindow());
        WindowTable.Add(Window.Type.HeroSoul, WindowRules.Small, () => new HeroSoulWindow());
        WindowTable.Add(Window.Type.HeroUprank, WindowRules.Question, () => new HeroUprankWindow());
        WindowTable.Add(Window.Type.HeroGear, WindowRules.Small, () => new HeroGearWindow());
        WindowTable.Add(Window.Type.HeroSelect, WindowRules.Large, () => new SelectHeroesWindow());

        var journey = WindowRules.Full with { Group = Window.ExclusivityFlag.Screen, Dims = false };
        WindowTable.Add(Window.Type.Campaign, journey, () => new CampaignWindow());
        WindowTable.Add(Window.Type.CampaignChapter, WindowRules.Full, () => new ChapterWindow());
        WindowTable.Add(Window.Type.CampaignHeroSelect, WindowRules.Large, () => new CampaignSelectHeroesWindow());
        WindowTable.Add(Window.Type.CampaignStageReward, WindowRules.Large, () => new CampaignStageRewardWindow());
        WindowTable.Add(Window.Type.CampaignMilestones, WindowRules.Small, () => new MilestoneWindow());

        Badges.Add(AlertIndicator.AlertType.HeroUpgrade, () => HeroManager.Instance.AnyHeroUpgradable(),
            HeroManager.HeroesUpdatedEvent, BackpackManager.ChangedEvent);

        Notices.Add(CampaignManager.MilestoneRewardEvent, RewardPopup.Show);
        Notices.Add(CampaignManager.StageAttemptRewardEvent, result => ShowStage(new(result)));
        Notices.Add(CampaignManager.StageAutoRewardEvent, result => ShowStage(new(result, Auto: true)));
    }

    static void ShowStage(CampaignStageRewardWindow.Data data) =>
        WindowController.Instance.ForceOpen(null, Window.Type.CampaignStageReward, data: data);
}
