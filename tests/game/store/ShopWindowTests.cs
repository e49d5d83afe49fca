using Ostrevalde.Game.Content;
using Ostrevalde.Game.Store;
using static Ostrevalde.Rules.Wire.GameConstants.Store;

namespace Ostrevalde.Game.Tests.Store;

public class ShopWindowTests : UiTest
{
    [Fact]
    public void Nobody_stays_before_an_offer_that_has_ended()
    {
        Connect();
        Server.Answer(ServerMethods.Inventory.StoreLoadOfferStatus, 200, new LimitedOfferResponse());
        Server.Answer(ServerMethods.Inventory.StoreLoadStatus, 200, new StoreStatusResponse());
        ContentHandler.Instance.storeContent.iaps =
            [new() { id = "deal", iapType = TypeHeroPack }, new() { id = "stones", iapType = TypeHard }];
        var end = GameTime.UtcNow.AddSeconds(30);
        StoreManager.Instance.SetLimitedOffers(new("A", end, end, ["deal"]));
        var shop = Open<ShopWindow>(Window.Type.Shop, new ShopWindow.Data(focusedOfferId: "deal")).Object;
        Assert.NotNull(shop.GetBelow<ShowWindowHeroTab>());
        StepUntil("other goods are shown", () => shop.GetBelow<ShowWindowHeroTab>() is null, within: 32);
        Assert.True(Windows.IsOpen(Window.Type.Shop));
    }
}
