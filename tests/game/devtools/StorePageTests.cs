using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Store;

namespace Ostrevalde.Game.Tests.Devtools;

public sealed class StorePageTests : PageTest
{
    [Fact]
    public void The_store_page_buys_what_the_player_can_pay()
    {
        var page = Open<StoreDebugSubWindow>();
        page.Press("hard");
        page.Press("SpeedUp");
        var before = BackpackManager.Instance.GetQuantity("speedup_8h");
        page.Press("Buy", after: "speedup_8h");
        StepUntil("it is in the bag", () => BackpackManager.Instance.GetQuantity("speedup_8h") == before + 1);
        Assert.True(page.Shows("Insufficient funds"));
    }
}
