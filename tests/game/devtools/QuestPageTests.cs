using Ostrevalde.Game.Quests;

namespace Ostrevalde.Game.Tests.Devtools;

public sealed class QuestPageTests : PageTest
{
    [Fact]
    public void The_quest_page_counts_completes_and_resets()
    {
        var page = Open<QuestDebugSubWindow>();
        page.Press("Edit", after: "q_castle");
        Assert.True(page.Shows("Cant edit value for this quest"));
        page.Press("Edit", after: "q_scout_amount");
        page.Type("Editing user profile statistic", "4x");
        Assert.False(page.CanPress("Confirm"));
        page.Type("Editing user profile statistic", "4");
        page.Press("Confirm");
        StepUntilShown(page, "4 / 1");
        page.Press("Claim", after: "q_scout_amount");
        StepUntilShown(page, "4 / 5");

        page.Press("Daily");
        page.Press("Edit", after: "q_daily_training");
        page.Type("Editing quest", "200");
        page.Press("Confirm");
        StepUntilShown(page, "200 / 50");
        page.Press("Complete");
        StepUntilShown(page, "Current points: 10");
        page.Press("Complete");
        StepUntilShown(page, "✓");
        page.Press("Claim");
        StepUntilShown(page, "Claimed");

        page.Press("Reset", after: "Reset all");
        page.Press("Confirm reset");
        StepUntilShown(page, "Current points: 0");
    }
}
