using Ostrevalde.Game.Kingdom;
using static Ostrevalde.Game.Kingdom.ExpeditionStatus;
using static Ostrevalde.Game.Kingdom.ExpeditionTask;

namespace Ostrevalde.Game.Tests.Kingdom;

public class MarchRecordTests : GameTest
{
    [Theory]
    [InlineData(Gather, Travelling, 100, 25, 0.75f)]
    [InlineData(Gather, Returning, 100, 250, 0)]
    [InlineData(Gather, Returning, 100, -5, 1)]
    [InlineData(Gather, Occupying, 100, 25, -1)]
    [InlineData(AttackCastle, Waiting, 100, -1, -1)]
    [InlineData(LeadRally, Occupying, 100, 50, 0.5f)]
    [InlineData(Scout, Travelling, 0, 3, 0)]
    [InlineData(Scout, Travelling, 0, -3, 1)]
    public void A_march_knows_how_far_it_has_come(ExpeditionTask task, ExpeditionStatus status, float seconds, int left,
        float progress)
    {
        var march = new Expedition
        {
            task = task, status = status, travelDuration = seconds,
            endTime = GameTime.UtcNow.AddSeconds(left)
        };
        Assert.Equal(progress, march.GetProgress(), 0.001f);
    }

    [Fact]
    public void An_army_holds_no_empty_lines()
    {
        var army = new Army();
        army.ChangeUnits("archer", -5);
        army.SetUnits("archer", 20);
        army.ChangeUnits("archer", 10);
        army.SetUnits("rider", 4);
        Assert.Equal((30, 34), (army.GetQuantity("archer"), army.GetTotalQuantity()));

        army.ChangeUnits("archer", -30);
        army.SetUnits("rider", 0);
        Assert.Empty(army.units);
    }
}
