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

    [Fact]
    public void Purchases_and_days_pass_as_the_developer_wants()
    {
        var purchases = Open<IAPDebugSubWindow>();
        purchases.Press("Redeem without paying", after: "monthly_normal 4.99 EUR");
        var shop = Open<StoreDebugSubWindow>();
        StepUntilShown(shop, "Can claim: True");
        shop.Press("Claim Normal");
        StepUntilShown(shop, "Can claim: False");
        shop.Press("1D");
        shop.Press("Skip time (s)");
        StepUntilShown(shop, "Can claim: True");
        shop.Press("30D");
        shop.Press("Skip time (s)");
        shop.Press("Claim Normal");
        StepUntilShown(shop, "Monthly offer Normal False");

        purchases.Press("Redeem without paying", after: "growth 9.99 EUR");
        StepUntilShown(shop, "Required: castle Lv3");
        shop.Press("Reset store status");
        StepUntilShown(shop, "Growth offer: False");
    }
}
