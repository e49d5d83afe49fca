using Ostrevalde.Game.Devtools;
using static Ostrevalde.Rules.Wire.CampaignResponses;

namespace Ostrevalde.Game.Heroes;

/// <summary>The campaign's windows in the states that matter.</summary>
sealed class CampaignScenes : ISceneFile
{
    public void Add()
    {
        Scenes.Add("campaign", () => HeroScenes.Open(4, Window.Type.Campaign));
        for (var chapter = 1; chapter <= Journey.All.Count; chapter++)
        {
            var number = chapter;
            Scenes.Add($"campaign, chapter {number}",
                () => HeroScenes.Open(4, Window.Type.CampaignChapter, () => new ChapterWindow.Data(Chapter(number))));
        }
        Scenes.Add("campaign, choose heroes",
            () => HeroScenes.Open(10, Window.Type.CampaignHeroSelect,
                () => CampaignSelectHeroesWindow.For(Chapter(1).Stages[3])));
        Scenes.Add("campaign, won",
            () => HeroScenes.Open(4, Window.Type.CampaignStageReward,
                () => new CampaignStageRewardWindow.Data(Result(stars: 2))));
        Scenes.Add("campaign, lost",
            () => HeroScenes.Open(GameConstants.MaxHeroesOnExpedition, Window.Type.CampaignStageReward,
                () => new CampaignStageRewardWindow.Data(Result(stars: 0))));
        Scenes.Add("campaign, swept",
            () => HeroScenes.Open(4, Window.Type.CampaignStageReward,
                () => new CampaignStageRewardWindow.Data(Result(stars: 5), Auto: true)));
        Scenes.Add("campaign, milestones",
            () => HeroScenes.Open(4, Window.Type.CampaignMilestones,
                () => new MilestoneWindow.Data(CampaignManager.Instance.state.Normal)));
    }

    static CampaignData.Chapter Chapter(int number) => CampaignManager.Instance.state.Normal.Chapters[number - 1];

    static CampaignData.StageResult Result(int stars) => new(Chapter(1).Stages[4], stars, 15,
        [new("gold", 500), new("gear_ring_1", 1), new("exp_flask_1", 1)])
    {
        heroExp = [.. HeroManager.Instance.heroes.Select(hero =>
            new HeroExpInfo(hero.instanceId, hero.id, 50, hero.rank, hero.level, hero.grade))],
        summary = [.. HeroManager.Instance.heroes.Select((hero, index) =>
            new SummaryHeroInfo(hero.instanceId, dmg: 1240 - 200 * index, taken: 300 * index))],
        waves = [.. Enumerable.Range(1, 3).Select(number => Wave(number, loss: stars == 0 ? 0.4f : 0.3f))],
    };

    static WaveInfo Wave(int number, float loss) => new(
        [.. HeroManager.Instance.heroes.Select((hero, index) =>
            new WaveUnitInfo(hero.instanceId, Math.Max(1 - number * (loss - index * 0.02f), 0))),
            new("enemy_poacher", 0), new("enemy_boar", number == 3 ? 0.4f : 0)],
        duration: 1240 * number, timeLeft: 18000 - 2400 * number);
}
