using Ostrevalde.Server.Http;
using Ostrevalde.Server.Units;

namespace Ostrevalde.Server.Tests;

public class ArmyTests
{
    static Dictionary<string, int> Spears(int count) => new() { ["u_inf_1"] = count };

    static string Count(Force force) => $"{force.Home.Total} home, {force.Away.Total} away, {force.Wounded.Total} wounded";

    [Fact]
    public void A_march_takes_troops_and_brings_them_back()
    {
        var troops = new Force { Home = Spears(100) };
        troops.SetOut(Spears(60));
        Assert.Throws<Refusal>(() => troops.SetOut(Spears(41)));
        troops.FallAway(Spears(25));
        Assert.Equal("40 home, 35 away, 0 wounded", Count(troops));
        troops.ComeHome(Spears(35), Spears(15));
        Assert.Equal("75 home, 0 away, 15 wounded", Count(troops));
        troops.FallAtHome(Spears(50), Spears(25));
        Assert.Equal("0 home, 0 away, 65 wounded", Count(troops));
        Assert.Empty(troops.Able);
    }
}
