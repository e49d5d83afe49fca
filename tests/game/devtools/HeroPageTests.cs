using Ostrevalde.Game.Heroes;

namespace Ostrevalde.Game.Tests.Devtools;

public sealed class HeroPageTests : PageTest
{
    static HeroManager Heroes => HeroManager.Instance;

    [Fact]
    public void The_hero_page_makes_a_hero_what_a_test_needs()
    {
        var page = Open<HeroesDebugSubWindow>();
        StepUntilShown(page, "Owned");
        page.Press("Edit");
        page.Type("Lvl", "20");
        page.Type("Grade", "");
        page.Press("Apply");
        StepUntil("the hero has learned", () => Heroes.heroes.Exists(hero => hero is { level: 20, grade: "common" }));
        page.Press("Reset hero");
        page.Press("Confirm");
        StepUntil("it is forgotten", () => !Heroes.heroes.Exists(hero => hero.level == 20));
    }

    [Fact]
    public void The_campaign_page_opens_stages_and_closes_them()
    {
        var page = Open<CampaignDebugSubWindow>();
        Assert.False(page.CanPress("Reset & Unlock"));
        page.Type("Chapter", "2");
        page.Type("Stage", "1");
        page.Press("Reset & Unlock");
        StepUntil("the first chapter is won", () => CampaignManager.Instance.state.Normal.Chapters[0].TotalStars > 0);
        page.Press("Reset all progress");
        page.Press("Confirm");
        StepUntil("all is to do again", () => CampaignManager.Instance.state.Normal.Chapters[0].TotalStars == 0);
    }
}
