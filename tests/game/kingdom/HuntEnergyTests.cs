using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Tests.Content;

namespace Ostrevalde.Game.Tests.Kingdom;

public class HuntEnergyTests : ContentTest
{
    [Theory]
    [InlineData(40, 0, 40)]
    [InlineData(40, 19, 40)]
    [InlineData(40, 201, 50)]
    [InlineData(40.5, 0, 40)]
    [InlineData(40.5, 11, 41)]
    [InlineData(98.5, 201, 100)]
    [InlineData(130, 201, 130)]
    public void Energy_comes_back_point_by_point_up_to_its_limit(float before, int seconds, float after)
    {
        var energy = KingdomMapManager.Instance.HuntEnergy;
        Refresh();
        LogIn(new() { _id = "me", energy = before });
        for (var second = 0; second < seconds; second++) World.Step(1);
        Assert.Equal((after, 100), (energy.CurrentEnergy, energy.MaxEnergy));
    }
}
