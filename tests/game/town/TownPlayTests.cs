using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Tests.Town;

/// <summary>The town on both sides of the wire.</summary>
public class TownPlayTests : PlayTest
{
    static BuildingManager Town => BuildingManager.Instance;
    static string[] Resources => ["food", "wood", "stone", "ore", "gold"];

    /// <summary>Each people's first hero leads its town in a way of his own.</summary>
    [Theory]
    [InlineData(GameConstants.RaceHuman)]
    [InlineData(GameConstants.RaceElf)]
    [InlineData(GameConstants.RaceDwarf)]
    [InlineData(GameConstants.RaceOrc)]
    [InlineData(GameConstants.RaceUndead)]
    public void After_an_hour_client_and_server_hold_the_same_figures(string race)
    {
        Play(race);
        Town.ConstructBuilding("academy", 15, 17, 0);
        StepUntil("the work has begun", () => Town.IsOperationActive());
        var end = World.UtcNow.AddHours(1);
        StepUntil("an hour has passed", () => World.UtcNow >= end, within: 3700);
        Assert.Equal((1, false), (Town.GetHighestBuildingLevel("academy"), Town.IsOperationActive()));
        var own = Resources.Select(GameResourceManager.Instance.GetExact).ToArray();
        Town.LoadTownStatus();
        StepUntil("the server's town is here", () => Town.TownStatus == TownLoadStatus.Loaded);
        Assert.All(Resources.Zip(own), resource => Assert.InRange(GameResourceManager.Instance.GetExact(resource.First),
            resource.Second - 2, resource.Second + 2));
    }
}
