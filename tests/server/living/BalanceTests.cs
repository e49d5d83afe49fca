using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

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
}
