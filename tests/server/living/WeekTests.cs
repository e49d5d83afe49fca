using Ostrevalde.Rules;
using Ostrevalde.Rules.Wire;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Living;
using Ostrevalde.Server.State;
using Ostrevalde.Server.Town;

namespace Ostrevalde.Server.Tests;

/// <summary>A week in the valley, told in figures. Run it after changes to the living world:
/// <c>--explicit only --filter-class "*WeekTests"</c></summary>
public class WeekTests
{
    const int Days = 7, VisitMinutes = 30;

    readonly Action<string> tell = TestContext.Current.TestOutputHelper!.WriteLine;

    [Fact(Explicit = true)]
    public async Task A_player_comes_twice_a_day()
    {
        await using var server = await TestServer.Start(quiet: true);
        var anna = await server.Join();
        await Tell(server, "at first");
        for (var day = 1; day <= Days; day++)
        {
            for (var visit = 0; visit < 2; visit++)
            {
                await anna.LogIn();
                using (await server.Listen(anna))
                    for (var minute = 0; minute < VisitMinutes; minute++)
                    {
                        await server.Do(Play);
                        await server.Advance(60);
                    }
                for (var minute = VisitMinutes; minute < 720; minute += 5) await server.Advance(300);
            }
            await Tell(server, $"day {day}");
        }
        Assert.InRange(await server.Look(step => step.Named("Anna").Town.HighestLevel("castle")), 5, 10);
    }

    /// <summary>Builds what the castle waits for, trains, heals, hunts and gathers.</summary>
    static void Play(Step step)
    {
        var player = step.Named("Anna");
        Household.Tend(step, player);
        Outings.Hunt(step, player);
        Outings.Gather(step, player);
        var town = player.Town;
        if (town.Operation is not null) return;
        var castle = town.HighestLevel("castle");
        if (!town.Buildings.Exists(building => building.Type == "academy"))
            Start(step, player, town.Add("academy", 20, 10), BuildingTables.Find("academy", 1)!, Building.Build);
        else foreach (var building in town.Buildings.OrderBy(building => building.Level)
            .ThenBy(building => building.Type == "castle"))
            if (BuildingTables.Find(building.Type, building.Level + 1) is { } next
                && Rules.Buildings.RequirementsMet(next.Requirements, town.LevelForRequirements)
                && next.Price.All(part => player.Has(part.Key, part.Value)))
            {
                Start(step, player, building, next, Building.Upgrade);
                Career.Learn(player, castle);
                return;
            }
    }

    static void Start(Step step, Player player, Building building, BuildingLevel next, string operation)
    {
        player.Pay(next.Price);
        TownEvents.Start(step, player, building, operation, Rules.Buildings.BuildSeconds(next.Seconds, player.Bonuses));
    }

    async Task Tell(TestServer server, string when)
    {
        await server.Do(step =>
        {
            var player = step.Named("Anna");
            var others = step.World.Players.All.Where(other => other.LivesHere).ToArray();
            long Sum(string statistic) => others.Sum(other => other.Profile.Statistics.GetValueOrDefault(statistic));
            tell(
                $"{when}: castle {player.Town.HighestLevel("castle")}, might {player.Might:N0}, troops {player.Army.Troops.Able.Sum(troop => troop.Value)}, "
                + $"wounded {player.Army.Troops.Wounded.Values.Sum()}, stocks {player.Town.Stocks.Values.Sum():N0}, raided {player.RaidsEver}, "
                + $"held {player.Profile.Statistics.GetValueOrDefault(Statistics.WonDefences)}, hunts {Enumerable.Range(1, 5).Sum(level => player.Profile.Statistics.GetValueOrDefault(Statistics.DefeatedMonsters(level)))}");
            tell(
                $"   neighbours: castle {others.Average(other => other.Town.HighestLevel("castle")):0.0}, might {others.Average(other => other.Might):N0}, "
                + $"marches {others.Sum(other => other.MarchesEver)}, gathered {GameConstants.ResourceIds.Sum(resource => Sum(Statistics.Gathered(resource))):N0}, "
                + $"monsters {Enumerable.Range(1, 5).Sum(level => Sum(Statistics.DefeatedMonsters(level)))}, scouted {Sum(Statistics.Scouts)}, "
                + $"attacks won {Sum(Statistics.WonAttacks)}, defences held {Sum(Statistics.WonDefences)}, idle armies {others.Count(other => other.Army.Troops.Home.Count == 0)}");
        });
    }
}
