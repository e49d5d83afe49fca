using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Guild;

namespace Ostrevalde.Game.Tests.Guild;

public class GuildSupplyWindowTests : UiTest
{
    [Fact]
    public void Nobody_sends_more_than_he_still_has()
    {
        SampleBag.Fill();
        var window = Open<GuildSupplyWindow>(Window.Type.GuildSupply, new GuildSupplyWindow.Data(new()));
        window.Object.GetBelow<TextField>()!.Text = "900";
        Assert.Contains("Arrives: 900 of 0", Texts);
        GameResourceManager.Instance.Set("food", 500);
        GameResourceManager.ChangedEvent.Invoke();
        Assert.Contains("Arrives: 500 of 0", Texts);
    }

    [Fact]
    public void Whoever_lacks_a_trading_post_reads_why_no_cart_leaves()
    {
        Open<GuildAssistWindow>(Window.Type.GuildAssist);
        Assert.Contains("For this you need: Trading Post.", Texts);
    }
}
