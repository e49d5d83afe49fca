using Ostrevalde.Game.Heroes;

namespace Ostrevalde.Game.Tests.Heroes;

public class WaveDisplayTests : UiTest
{
    [Theory]
    [InlineData(0.4567f, "45.7%", true)]
    [InlineData(0, "Defeated", false)]
    public void Whoever_has_fallen_has_no_bar(float health, string text, bool hasBar)
    {
        var fighter = new Layout().Make(new WaveUnitDisplay());
        Screen.Place(fighter.Object);
        fighter.Show("hero_human_1", health);
        Assert.Equal((text, hasBar),
            (fighter.Object.AllBelow<Label>().Last().Text, fighter.Object.GetBelow<ProgressBar>() is not null));
    }
}
