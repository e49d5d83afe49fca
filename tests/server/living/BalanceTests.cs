using Ostrevalde.Rules;
using Ostrevalde.Rules.Battle;
using Ostrevalde.Rules.Tables;
using Ostrevalde.Rules.Wire;
using Ostrevalde.Server.Campaign;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Heroes;

namespace Ostrevalde.Server.Tests;

public class BalanceTests
{
    static BuildingLevel Building(string type, int level) =>
        BuildingTables.Levels.First(b => b.Type == type && b.Level == level);

    static T[] Rows<T>(string table) => [.. Tables.All[table].Cast<T>()];

    [Fact]
    public void Tutorial_pays_what_its_texts_say()
    {
        var barracks = Building("barracks", 1);
        Assert.Equal(new() { ["food"] = 272, ["wood"] = 397, ["stone"] = 635, ["ore"] = 236 }, barracks.Cost.ToDictionary());
        Assert.Equal(80, barracks.Seconds);
        Assert.Empty(barracks.Requirements);

        var siege = UnitTables.Kinds.First(unit => unit.Id == "u_sge_1");
        Assert.Equal(new() { ["food"] = 50, ["wood"] = 50, ["stone"] = 50, ["ore"] = 50 }, siege.Cost.ToDictionary());
        Assert.Equal(5, siege.Seconds);

        Assert.Equal(new() { ["food"] = 380, ["wood"] = 220, ["stone"] = 220, ["ore"] = 380 },
            Healing(("u_inf_1", 8), ("u_cav_1", 8), ("u_sge_1", 3)));
        Assert.True(Building("castle", 1).Statistics["army_size"] >= 325);
        Assert.True(Building("castle", 1).Statistics["army_limit"] >= 2);
        Assert.True(barracks.Statistics["troops_train_capacity"] >= 25);
        Assert.Equal(1000, Rows<ScoutCostData>("scout").First(row => row.building_lvl == 1).scout_resource_cost);
        Assert.Equal(1500, Rows<ResourceTileData>("resource_tiles").First(row => row.id == "maptile_gold"
            && row.lvl == 1).resource_amount);
    }

    static Dictionary<string, int> Healing(params (string Id, int Amount)[] wounded) => wounded
        .SelectMany(w =>
            UnitTables.Kinds.First(unit => unit.Id == w.Id).HealingCost.Select(cost =>
                (cost.Key, Amount: cost.Value * w.Amount)))
        .GroupBy(cost => cost.Key).ToDictionary(group => group.Key, group => group.Sum(cost => cost.Amount));

    [Fact]
    public void Storage_holds_the_cost_of_every_next_step()
    {
        int Storage(int vault) => 20000 + (int)Building("vault", Math.Max(vault, 1)).Statistics["res_cap_food"];

        Assert.DoesNotContain(BuildingTables.Levels, b => b.Cost.Values.Max() > Storage(b.Level - 1));
        Assert.DoesNotContain(ResearchTables.Levels, t => t.Cost.Values.Max() > Storage(t.AcademyLevel - 1));
    }

    [Fact]
    public void Every_level_of_every_building_can_be_reached()
    {
        var built = BuildingTables.Levels.Select(b => b.Type).Distinct().ToDictionary(type => type, _ => 0);
        bool CanBuild(BuildingLevel b) =>
            built[b.Type] == b.Level - 1 && b.Requirements.All(needed => built[needed.Key] >= needed.Value);
        while (BuildingTables.Levels.FirstOrDefault(CanBuild) is { } next) built[next.Type]++;

        Assert.All(built, type => Assert.Equal(Curves.HighestLevel, type.Value));
    }

    [Fact]
    public void Every_technology_can_be_researched()
    {
        var known = new HashSet<(string, int)>();
        bool CanLearn(TechnologyLevel t) => !known.Contains((t.Id, t.Level)) && t.AcademyLevel <= Curves.HighestLevel
            && (t.Level == 1 || known.Contains((t.Id, t.Level - 1)))
            && t.Requirements.All(needed => known.Contains((needed.Key, needed.Value)));
        while (ResearchTables.Levels.FirstOrDefault(CanLearn) is { } next) known.Add((next.Id, next.Level));

        Assert.Equal(ResearchTables.Levels.Count, known.Count);
    }

    [Fact]
    public void Every_unit_above_the_first_troops_has_its_technology()
    {
        var unlocks = ResearchTables.Levels.Where(t => t.Effect.EndsWith("_unlock")).Select(t => t.Effect).ToArray();

        Assert.All(UnitTables.Kinds.Where(unit => unit.IsTrap || unit.Tier > 1),
            unit => Assert.Single(unlocks, unlock => unlock == $"{unit.Id[2..^2]}_t{unit.Tier}_unlock"));
    }

    [Fact]
    public void Farms_feed_three_full_marches()
    {
        foreach (var level in Curves.Levels)
        {
            var castle = Building("castle", level).Statistics;
            Assert.True(castle["max_buildings_farm"] * Building("farm",
                level).Statistics["production_per_hour"] > 2 * 3 * castle["army_size"]);
        }
    }

    [Fact]
    public void A_full_march_kills_its_monster_in_two_attacks()
    {
        foreach (var hunt in Rows<ExtraHuntInfoData>("monster_hunt"))
        {
            var infantry = UnitTables.Troops.Last(unit => unit.Type == "Infantry" && unit.Tier <= hunt.monster_lvl);
            Assert.All(Rows<MonsterStatsData>("monsters_statistics").Where(monster => monster.lvl == hunt.monster_lvl),
                monster => Assert.True(2 * hunt.army_size * infantry.Attack >= monster.base_hp));
        }
    }

    static BattleSide Side(float wall, params (string Unit, double Count)[] army) => new(
        new() { might = new(0, 0), wall = wall > 0 ? new(wall, wall, wall) : null },
        [new("", [.. army.Select(part => Regiment(UnitTables.Find(part.Unit)!, (int)part.Count))])]);

    static Regiment Regiment(UnitKind unit, int count) =>
        new(unit.Id, unit.Type, unit.Tier, count, unit.With(Bonuses.None));

    static bool Wins(BattleSide attacker, BattleSide defender, string type) =>
        TroopBattle.Fight(type, attacker, defender).status!.battle == BattleReport.PhaseResult.Success;

    [Theory, InlineData("inf", "cav"), InlineData("cav", "rng"), InlineData("rng", "inf")]
    public void Each_kind_beats_its_prey_for_the_same_price(string hunter, string prey)
    {
        BattleSide Worth(double price, string unit) => Side(0, (unit, price / UnitTables.Find(unit)!.Cost.Values.Sum()));
        foreach (var tier in Enumerable.Range(1, 4))
            foreach (var price in new[] { 20_000, 400_000 })
            {
                var (one, other) = (Worth(price, $"u_{hunter}_{tier}"), Worth(price, $"u_{prey}_{tier}"));
                Assert.True(Wins(one, other, BattleReport.Camp));
                Assert.False(Wins(other, one, BattleReport.Camp));
            }
    }

    [Theory, InlineData(4), InlineData(6), InlineData(8), InlineData(10)]
    public void A_few_engines_make_the_smallest_army_that_takes_a_castle(int level)
    {
        var (tier, full) = (Math.Min(4, 1 + level / 3), Curves.ArmySize(level));
        (string, double)[] Army(double count, double engines) => [($"u_sge_{tier}", engines * count),
            .. new[] { "inf", "rng", "cav" }.Select(kind => ($"u_{kind}_{tier}", (1 - engines) * count / 3))];
        var castle = Side((float)Building("wall", level).Statistics["wall_max_hp"], Army(full, 0.1));
        int Smallest(double engines) => Enumerable.Range(50, 100)
            .First(percent => Wins(Side(0, Army(full * percent / 100.0, engines)), castle, BattleReport.Castle));
        Assert.True(Smallest(0.05) < Smallest(0));
        Assert.True(Smallest(0.05) < Smallest(0.5));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_best_heroes_win_all_stars(bool isHard)
    {
        var team = HeroTables.Heroes.Take(5).Select(kind => new Hero
        {
            Id = kind.Id, Kind = kind.Id, Level = 40, Rank = 6, Grade = "legendary",
            Gear = [.. Enumerable.Repeat(true, 6)],
        }.Might).ToArray();
        foreach (var row in Rows<StageData>(isHard ? "stage_hard" : "stage_normal"))
            Assert.Equal(3, StageBattle.Fight(team, Stage.Find(new(isHard, row.chapter, row.stage))!.Waves
                .Select(wave => wave.Levels)).Stars);
    }
}
