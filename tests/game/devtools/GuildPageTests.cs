using Ostrevalde.Game.Guild;

namespace Ostrevalde.Game.Tests.Devtools;

public sealed class GuildPageTests : PageTest
{
    static GuildManager Guild => GuildManager.Instance;

    [Fact]
    public void The_guild_page_gives_gifts_leaves_and_founds()
    {
        var page = Open<GuildDebugSubWindow>();
        StepUntil("the guild is known", () => page.Texts.Any(text => text.StartsWith("My guild: ")));
        page.Type("Set keys", "3");
        page.Press("Set", after: "Set keys");
        StepUntil("it has keys", () => Guild.GetOwnGuildInfo()?.keys == 3);
        page.Press("Leave");
        StepUntilShown(page, "Guild creation");

        page.Type("Name", "Millers");
        page.Type("Tag", "MIL");
        page.Press("Check validity");
        StepUntil("the names are judged", () => page.Texts.Any(text => text.StartsWith('{')));
        page.Type("Page", "2a");
        Assert.False(page.CanPress("Search"));
        page.Type("Page", "1");
        page.Press("Search");
        StepUntil("guilds are found", () => page.Texts.Any(text => text.StartsWith("Might: ")));
    }
}
