using System.Text.RegularExpressions;
using Ostrevalde.Game.HeroBattle;
using Record = Ostrevalde.Game.HeroBattle.Record;
using Time = Ostrevalde.Game.HeroBattle.Time;

namespace Ostrevalde.Game.Tests.HeroBattle;

public class BattleLoopTests : HeroBattleTest
{
    [Theory]
    [InlineData(0)]
    [InlineData(65537)]
    [InlineData(-65537)]
    public void The_same_seed_draws_the_same_numbers(int seed)
    {
        var rng = new Rng(seed);
        Assert.Equal([7.4, 62.4, 65.2, 79.0, 64.1, 40.9], Enumerable.Range(0, 6).Select(_ => rng.Next()));
    }

    [Fact]
    public void Only_an_open_chance_draws()
    {
        var rng = new Rng(0);
        Assert.Equal([true, false, false, true], new[] { 100, 0, 7.4, 62.5 }.Select(rng.Succeeds));
    }

    [Fact]
    public void Triggers_happen_by_tick_then_order_then_the_latest_first()
    {
        var time = new Time { current = 350 };
        void Add(string id, int delay, int order) => time.Add(new(id, "p", "s", delay, order, () => { }));
        Add("late", 10, 0);
        Add("first of two", 0, 1200);
        Add("second of two", 0, 1200);
        Add("low", 0, 1600);
        Add("moved", 100, 0);
        Add("gone", 0, 0);
        time.Modify(new("moved"), -100);
        time.Remove(new("gone", secondary: "s"));
        Assert.Equal(["moved 350", "second of two 350", "first of two 350", "low 350", "late 360", " 360"],
            Enumerable.Range(0, 6).Select(_ => $"{time.PopClosest()?.id} {time.current}"));
    }

    [Fact]
    public void Rules_run_by_priority_and_each_kind_once()
    {
        var value = new DecoratedValue(2);
        value.Rules.Add(new("double", 12, x => x * 2));
        value.Rules.Add(new("add", 11, x => x + 1));
        value.Rules.Add(new("square", 12, x => x * x));
        Assert.Equal(36, value.Value);
        var fault = Assert.Throws<InvalidOperationException>(() => value.Rules.Add(new("add", 11, x => x)));
        Assert.Equal("Decorators add cannot be stacked", fault.Message);
        value.Rules.Remove("double");
        Assert.Equal(9, value.Value);
    }

    [Fact]
    public void The_hand_made_battle_begins_as_always()
    {
        var field = Test.CreateBattlefield(5);
        var names = field.actors.ToDictionary(actor => actor.name, actor => $"#{field.actors.IndexOf(actor)}");
        string Plain(string told) => names.Aggregate(told, (text, name) => text.Replace(name.Key, name.Value));
        Assert.Empty(field.InitiateBattle().Single().entries);
        Assert.Equal(["0 #0 shieeeeld > #0 50 100", "0 #1 to 85 250", "0 #2 to 890 250", "0 #3 to 890 398"],
            field.PerformTicks(1).SelectMany(Told).Select(Plain));
        Assert.Equal(1, field.time.current);
    }

    [Fact]
    public void Ticks_pass_one_by_one_or_all_at_once()
    {
        static string[] Fight(int seed, int step)
        {
            var field = Test.CreateBattlefield(seed);
            var first = int.Parse(field.actors[0].name["actor".Length..]);
            var told = field.InitiateBattle();
            while (told[^1].entries is not [Record.BattleEnd]) told.AddRange(field.PerformTicks(step));
            var lines = told.Select(record => $"{record.tick} {string.Concat(record.entries)}");
            return [.. lines.Select(line =>
                Regex.Replace(line, @"actor(\d+)", name => $"#{int.Parse(name.Groups[1].Value) - first}"))];
        }

        Assert.Equal(Fight(7, 1), Fight(7, int.MaxValue));
        Assert.Equal(Fight(7, 33), Fight(7 + 65537, 1));
        Assert.NotEqual(Fight(7, 1), Fight(8, 1));
    }

    [Fact]
    public void Everyone_goes_to_the_nearest_enemy_and_stops_in_reach()
    {
        Hero.speedMovement.Value = 100;
        Hero.attack.range = 50;
        Hero.positionX = 100;
        Hero.positionY = 250;
        Foe.positionX = 300;
        Foe.positionY = 400;
        Field.InitiateBattle();
        Assert.Equal("0 hero to 108 256", Pass(0).First());
        Foe.positionX = 160;
        Foe.positionY = 256;
        Assert.Equal("10 hero to 118 256", Pass(10).First());
        Assert.Equal("20 hero Attack > foe 50 100", Pass(10).First());
    }

    [Fact]
    public void A_battle_of_one_side_is_over_after_one_turn()
    {
        var field = new Battlefield(0);
        field.AddActor(new(field, "alone", "a"));
        field.InitiateBattle();
        Assert.Equal(["0 alone idle", "0 end"], field.PerformTicks(100).SelectMany(Told));
        Assert.Equal(["0 end"], field.PerformTicks(100).SelectMany(Told));
    }

    [Fact]
    public void Areas_hold_who_stands_in_them()
    {
        var skill = new Skill(Hero, "x") { range = 2000 };
        Add("near", "b", 100, 10);
        Add("side", "b", 100, 120);
        Add("behind", "b", -50);
        string Hit(Area area)
        {
            skill.aoe = area;
            return string.Join(' ', skill.GetTargets(Foe, Field.actors));
        }
        Assert.Equal("foe", Hit(new(AreaStyle.Single)));
        Assert.Equal("foe near side behind", Hit(new(AreaStyle.All)));
        Assert.Equal("foe near side", Hit(new(AreaStyle.Circle, 920)));
        Assert.Equal("foe near", Hit(new(AreaStyle.Cone, 1000, 1)));
        Assert.Equal("near", Hit(new(AreaStyle.Rect, 1000, 30)));
        Assert.Equal("behind", skill.GetMainTarget(Field.actors)?.name);
    }
}
