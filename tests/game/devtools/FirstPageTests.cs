using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Session;
using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Tests.Devtools;

public sealed class FirstPageTests : PageTest
{
    static BuildingManager Buildings => BuildingManager.Instance;

    [Fact]
    public void The_account_page_finds_players_and_forgets_the_own_one()
    {
        Finish(Stranger.Register("Borin", "dwarf"));
        var page = Open<AccountInfoSubWindow>();
        Assert.False(page.CanPress("Change name"));
        page.Type("Load current user info", "Ilveth");
        Assert.True(page.CanPress("Change name"));
        page.Type("Get user info by id", "Borin");
        page.Press("Get user info by name");
        StepUntil("it shows the neighbour", () => page.Texts.Any(text => text.StartsWith('{') && text.Contains("dwarf")));

        page.Press("Copy acc details");
        page.Press("Confirm");
        Assert.Equal($"{UserManager.Instance.UserLogin}|{UserManager.Instance.currentUser!.password}", World.Host.Clipboard);
        StepUntil("the clipboard is empty again", () => World.Host.Clipboard == "", within: 61);

        page.Press("Log out and forget user");
        Assert.Equal(["User isnt logged in"], page.Texts);
        Assert.False(UserManager.Instance.IsUserSaved);
    }

    [Fact]
    public void Whoever_resets_everything_is_a_stranger_at_the_next_start()
    {
        Assert.NotNull(World.Host.Credentials.Read("user"));
        var page = Open<AccountInfoSubWindow>();
        page.Press("Reset prefs and exit");
        page.Press("Confirm");
        Assert.Equal((true, null), (World.Host.HasQuit, World.Host.Credentials.Read("user")));
    }

    [Fact]
    public void The_town_page_sets_stocks_levels_and_the_wall()
    {
        var page = Open<TownDebugSubWindow>();
        page.Press("Current values");
        page.Type("wood", "777");
        page.Type("hard_currency", "55");
        page.Press("Set", after: "hard_currency");
        StepUntil("the stock is set", () => (int)GameResourceManager.Instance.GetExact("wood") == 777);
        StepUntil("the currency is set", () => BackpackManager.Instance.GetQuantity("hard_currency") == 55);

        page.Press("Buildings status: Show");
        page.Press("Change level", after: "castle lv");
        page.Type("castle lv", "5");
        page.Press("Change");
        StepUntilShown(page, "castle lv5");
        page.Press("Cancel");
        page.Press("Demolish", after: "farm lv");
        StepUntil("the farm is gone", () => Buildings.GetBuildingCount("farm") == 0);

        page.Type("Debug set hp:", "100");
        page.Press("Set", after: "Debug set hp:");
        StepUntil("the wall is damaged", () => page.Texts.Any(text => text.StartsWith("Wall hp: 100 /")));
    }

    [Fact]
    public void The_backpack_page_sets_and_clears_items()
    {
        var page = Open<BackpackDebugSubWindow>();
        page.Type("Debug set items", "speedup_60m");
        page.Type("speedup_60m", "12");
        page.Press("Set");
        StepUntilShown(page, "speedup_60m x12");
        page.Type("Use quantity", "2");
        page.Press("Use x2", after: "pack_food_1");
        StepUntil("they are used", () => BackpackManager.Instance.GetQuantity("pack_food_1") == 0);
        page.Press("Clear backpack");
        StepUntilShown(page, "Empty");
    }
}
