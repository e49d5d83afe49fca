using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Rules.Tests;

public class HeroRulesTests
{
    static readonly Dictionary<int, LevelData> levels = Enumerable.Range(1, 4)
        .ToDictionary(level => level, level =>
            new LevelData { hero_lvl = level, player_lvl = 2 * level - 2, hero_needed_exp = 100 * (level - 1) });

    [Theory]
    [InlineData(1, 99, 9, 1, 99)]
    [InlineData(1, 350, 9, 3, 50)]
    [InlineData(1, 350, 3, 2, 199)]
    [InlineData(4, 50, 99, 4, 0)]
    public void Heroes_learn_as_far_as_their_player_has_come(int level, float experience, int playerLevel, int newLevel,
        float left) =>
        Assert.Equal((newLevel, left), Heroes.Learn(level, experience, playerLevel, levels));

    [Theory]
    [InlineData(null, "common")]
    [InlineData("common", "rare")]
    [InlineData("rare", null)]
    [InlineData("mythical", null)]
    public void Grades_follow_each_other(string? grade, string? next) =>
        Assert.Equal(next, Heroes.NextGrade(["common", "rare"], step => step, grade));

    [Theory]
    [InlineData(new[] { 301f }, 3)]
    [InlineData(new[] { 299f }, 0)]
    [InlineData(new[] { 100f, 100f, 101f }, 3)]
    [InlineData(new[] { 100f, 100f, 99f }, 2)]
    [InlineData(new[] { 70f, 70f, 70f }, 1)]
    [InlineData(new[] { 50f, 50f, 49f }, 0)]
    public void Stages_are_won_by_might(float[] heroes, int stars) =>
        Assert.Equal(stars, StageBattle.Fight(heroes, [[1], [3], [3, 3]]).Stars);

    [Fact]
    public void A_lost_wave_is_the_last_and_leaves_enemies_standing()
    {
        var outcome = StageBattle.Fight([100], [[2], [4], [1]]);
        Assert.Equal([0.4f, 0], outcome.Waves.Select(wave => wave.Heroes.Single()),
            (one, other) => Math.Abs(one - other) < 0.001f);
        Assert.Equal((0, 2f / 3), (outcome.Waves[0].Enemies, outcome.Waves[1].Enemies),
            (one, other) => one.Item1 == other.Item1 && Math.Abs(one.Item2 - other.Item2) < 0.001f);
    }

    [Theory]
    [InlineData(60, 50, 100, 80)]
    [InlineData(3600, 50, 100, 100)]
    [InlineData(60, 130, 100, 130)]
    public void Strength_comes_back_up_to_its_maximum(float seconds, float amount, float maximum, float after) =>
        Assert.Equal(after, Strength.After(seconds, amount, maximum, 0.5f));

    [Fact]
    public void Leaders_raise_what_research_has_raised()
    {
        var bonuses = new Bonuses(effect => effect == "energy_limit" ? 20 : 0,
            perk => perk == "battle_skill_energy_max" ? 10 : 0);
        Assert.Equal((132, 1), (Strength.MostEnergy(100, bonuses), Strength.EnergyRecovery(bonuses)));
    }
}
