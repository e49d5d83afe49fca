namespace Ostrevalde.Rules.Tests;

public class MarchRulesTests
{
    static readonly DateTime noon = new(2030, 3, 1, 12, 0, 0, DateTimeKind.Utc);

    static Bonuses Research(string effect, float value) => new(id => id == effect ? value : 0, _ => 0);

    static Bonuses Buildings(params (string Id, float Value)[] statistics) =>
        Bonuses.None with { Buildings = id => statistics.FirstOrDefault(statistic => statistic.Id == id).Value };

    [Fact]
    public void Buildings_and_research_allow_marches() =>
        Assert.Equal(5, Marches.Most(Research("bigger_army", 2) with { Buildings = id => id == "army_limit" ? 3.9f : 0 }));

    [Theory]
    [InlineData(int.MaxValue, 475)]
    [InlineData(200, 275)]
    [InlineData(0, 75)]
    public void Heroes_command_more_than_the_limit(int huntLimit, int expected) =>
        Assert.Equal(expected, Marches.MostTroops(400, [25, 50], huntLimit));

    [Theory]
    [InlineData(3, 4, 2.5f, 13)]
    [InlineData(0, 0, 3, 0)]
    [InlineData(3, 4, 0, -1)]
    public void Every_started_second_counts(int x, int y, float pace, int seconds) =>
        Assert.Equal(seconds, Marches.Seconds(Marches.Distance(0, 0, x, y), pace));

    [Fact]
    public void Roads_embassies_and_trails_make_faster()
    {
        Assert.Equal(2, Marches.Pace(3, Research("march_speed", 50)));
        Assert.Equal(1, Marches.ReinforcingPace(3, 100, Research("march_speed", 50)));
        Assert.Equal(1, Marches.HuntingPace(2, Research("monster_travel_speed", 100)));
        Assert.Equal(8, Marches.SupplyPace(Buildings(("supply_travel_speed", 10), ("supply_travel_speed_boost", 25))));
    }

    [Fact]
    public void Research_and_leaders_help_gatherers_and_hunters()
    {
        static Bonuses Both(string effect, string skill) => new(id => id == effect ? 20 : 0, id => id == skill ? 5 : 0);
        Assert.Equal(1.25f, Gathering.Speed(Both("gathering_speed", "battle_skill_harvesting_speed")));
        Assert.Equal(1.25f, Strength.EnergyRecovery(Both("energy_recovery", "battle_skill_energy_regen")));
    }

    [Theory]
    [InlineData(-10, 0)]
    [InlineData(50, 500)]
    [InlineData(200, 1000)]
    public void A_field_is_emptied_evenly(int seconds, long expected)
    {
        Assert.Equal(TimeSpan.FromSeconds(100), Gathering.Time(1000, 10));
        Assert.Equal(expected, Gathering.SoFar(1000, noon.AddSeconds(seconds), noon, noon.AddSeconds(100)));
    }

    [Fact]
    public void Each_attack_costs_whole_energy()
    {
        Assert.Equal(14, Hunting.EnergyCost(15, Research("energy_saver", 10)));
        Assert.Equal(3, Hunting.MostAttacks(Research("aggressive_hunter", 2)));
        Assert.Equal(3, Hunting.HighestLevel(effect => effect is "monster_1_unlock" or "monster_3_unlock"));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(2, 10)]
    [InlineData(4, 20)]
    public void Attacks_in_a_row_count_more(int attacks, int percent) =>
        Assert.Equal(percent, Hunting.RowBonus(attacks, new Dictionary<int, int> { [1] = 0, [2] = 10, [3] = 20 }));

    [Fact]
    public void A_hunt_hurts_the_monster_and_large_armies()
    {
        Assert.Equal(1500, Hunting.Hit([(50, 10), (50, 10)], 1.2, 25));
        Assert.Equal((1, 0), (Hunting.Losses(100, 2), Hunting.Losses(99, 2)));
    }
}
