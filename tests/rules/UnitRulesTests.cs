using Ostrevalde.Rules.Battle;

namespace Ostrevalde.Rules.Tests;

public class UnitRulesTests
{
    static readonly UnitClass spear = new("inf", 1, false), warden = new("inf", 2, false), ram = new("sge", 1, false),
        pit = new("inf", 1, true);

    [Fact]
    public void Research_makes_stronger_and_cheaper()
    {
        var bonuses = Effects.Read("army_atk=10 inf_atk=5 trap_atk=4 troop_capacity=20 inf_t2_funding=25");
        var inTable = new UnitFigures(10, 10, 40, 2, 20);
        Assert.Equal(new(11.5f, 10, 40, 2, 24), Units.Raise(inTable, spear, bonuses));
        Assert.Equal(new(11, 10, 40, 2, 24), Units.Raise(inTable, ram, bonuses));
        Assert.Equal(new(10.4f, 10, 40, 2, 20), Units.Raise(inTable, pit, bonuses));
        Assert.Equal((40, 30, 40),
            (Units.Price(40, spear, bonuses), Units.Price(40, warden, bonuses),
                Units.Price(40, pit with { Tier = 2 }, bonuses)));
    }

    [Fact]
    public void Three_things_hasten_training()
    {
        var bonuses = Effects.Read("training_speed=20 troops_healing=25", "bonus_training_speed=30",
            "battle_skill_training_speed=50 battle_skill_building_speed=25");
        Assert.Equal((0.5f, 0.8f), (Units.TrainingTime(false, bonuses), Units.TrainingTime(true, bonuses)));
        Assert.Equal((0.8f, 1), (Units.HealingTime(false, bonuses), Units.HealingTime(true, bonuses)));
        Assert.Equal(8, Units.Seconds([(1.5f, 3), (3, 1)]));
        Assert.Equal(7, Units.Total(2.5f, 3));
    }

    [Theory]
    [InlineData(1_000_000_000, 1000, 200, 80, false, 999_998_720, 200)]
    [InlineData(100, 90, 20, 0, true, 10, 10)]
    [InlineData(100, 120, 20, 0, true, 0, 0)]
    public void There_is_room_for_so_many(int most, int owned, int wounded, int busy, bool traps, int trainable, int healable) =>
        Assert.Equal((trainable, healable),
            (Units.Trainable(most, owned, wounded, busy, traps), Units.Healable(most, owned, wounded, busy)));

    [Fact]
    public void Research_unlocks_all_but_the_lowest_troops()
    {
        string[] known = ["inf_t2_unlock", "ainf_t1_unlock"];
        Assert.Equal([true, true, true, true, false],
            new[] { spear, warden, ram, pit, pit with { Tier = 2 } }.Select(unit => unit.IsUnlocked(known.Contains)));
    }

    [Fact]
    public void The_slowest_sets_the_pace() => Assert.Equal((6, -1), (Units.Pace([4.5f, 6.2f]), Units.Pace([])));

    [Fact]
    public void Effects_of_several_technologies_become_one() => Assert.Equal(
        [new("march_speed", 15), new("intelligence_report", 0, "scout_2")],
        Research.Sum([new("march_speed", 5), new("intelligence_report", 0, "scout_1"), new("march_speed", 10),
            new("intelligence_report", 0, "scout_2")]));

    [Theory]
    [InlineData(2, 2, 1, true)]
    [InlineData(1, 2, 1, false)]
    [InlineData(2, 2, 0, false)]
    public void Academy_and_other_technologies_come_first(int academy, int needed, int level, bool can) =>
        Assert.Equal(can, Research.CanStart(academy, needed, [new("rsrch_wood", 1)], _ => level));

    [Fact]
    public void The_academy_hastens_research() =>
        Assert.Equal(81,
            Research.Seconds(100, Research.Time(Effects.Read("", "research_speed=18", "battle_skill_rsrch_speed=6"))));
}
