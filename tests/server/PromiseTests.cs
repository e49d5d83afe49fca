using Ostrevalde.Rules;
using Ostrevalde.Rules.Tables;
using Ostrevalde.Rules.Wire;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Heroes;
using Ostrevalde.Server.Marches;
using Ostrevalde.Server.State;
using static Ostrevalde.Rules.Wire.GameConstants;

namespace Ostrevalde.Server.Tests;

/// <summary>Whatever a technology, a hero, a building or a boost promises changes something on the server, by as much as
/// it says. A new promise needs a line here that tells where it is kept.</summary>
public partial class PromiseTests
{
    const string Me = "Anna", Mate = "Berta";

    /// <summary>Measures something in a world that has been prepared in a certain way.</summary>
    delegate Task<double> Measure(TestServer server, Action<Trial> prepare);

    /// <param name="Shows">How much has changed between two measurements.</param>
    /// <param name="Says">How much should have, when the promised value has grown from one to another.</param>
    record Promise(Measure Measure, Func<double, double, double> Shows, Func<double, double, double> Says);

    static readonly Dictionary<string, Promise> promises = new()
    {
        // Technologies.
        ["construction_speed"] = Faster(BuildingTime),
        ["vault_capacity"] = More(t => Kept(t, "food")),
        ["gathering_speed"] = Faster(t => Gather(t).Seconds),
        ["troop_capacity"] = More(t => Gather(t).Load),
        ["training_speed"] = Faster(t => TrainingTime(t, "u_inf_4")),
        ["barracks_expansion"] = More(Most((t, amount) => Trains(t, "u_inf_1", amount))),
        ["troops_healing"] = Faster(HealingTime),
        ["army_atk"] = More(t => Fighter(t, "u_inf_1").Attack),
        ["army_def"] = More(t => Fighter(t, "u_inf_1").Defense),
        ["army_hp"] = More(t => Fighter(t, "u_inf_1").Health),
        ["inf_atk"] = More(t => Fighter(t, "u_inf_1").Attack),
        ["rng_atk"] = More(t => Fighter(t, "u_rng_1").Attack),
        ["cav_atk"] = More(t => Fighter(t, "u_cav_1").Attack),
        ["sge_atk"] = More(t => Fighter(t, "u_sge_1").Attack),
        ["wall_strength"] = Plus(t => Mended(t, 1e7)),
        ["wall_durability"] = More(t => Mended(t, 1e7)),
        ["wall_repair"] = More(t => Mended(t, 100)),
        ["trap_crafting"] = Faster(t => TrainingTime(t, "t_ainf_4")),
        ["trap_atk"] = More(t => Fighter(t, "t_ainf_1").Attack),
        ["march_speed"] = Faster(t => Way(t, ExpeditionTasks.Garrison)),
        ["bigger_army"] = Plus(Most(SendsMarches)),
        ["aggressive_hunter"] = Plus(Most((t, attacks) => Hunts(Knowing(t, "hunt_1"), 1, attacks))),
        ["energy_limit"] = Plus(t => Rested(t, 1e6).Energy),
        ["energy_recovery"] = More(t => Rested(t, 600).Energy),
        // Energy is counted in whole points.
        ["energy_saver"] = new(Of(HuntingEffort), (_, after) => after,
            (_, percent) => Math.Ceiling(dearestHunt * (1 - percent / 100))),
        ["monster_travel_speed"] = Faster(t => Way(t, ExpeditionTasks.Hunt)),

        // What the leading hero can do.
        [HeroSkill.ConstructionSpeed] = Faster(BuildingTime),
        [HeroSkill.ResearchSpeed] = Faster(StudyTime),
        [HeroSkill.ResourceProduction] = More(t => Produced(t, "wood")),
        [HeroSkill.HarvestingSpeed] = Faster(t => Gather(t).Seconds),
        [HeroSkill.TroopTrainSpeed] = Faster(t => TrainingTime(t, "u_inf_4")),
        [HeroSkill.TroopTrainCapacity] = More(Most((t, amount) => Trains(t, "u_inf_1", amount))),
        [HeroSkill.TrapTrainSpeed] = Faster(t => TrainingTime(t, "t_ainf_4")),
        [HeroSkill.Tactic] = More(t => Fighter(t, "u_inf_1").Attack),
        [HeroSkill.WallDef] = Faster(WallLoss),
        [HeroSkill.MonsterEnergyRegen] = More(t => Rested(t, 600).Energy),
        [HeroSkill.MonsterEnergyMax] = More(t => Rested(t, 1e6).Energy),
        [HeroSkill.CampaignStaminaRegen] = More(t => Rested(t, 600).Stamina),
        [HeroSkill.CampaignStaminaMax] = More(t => Rested(t, 1e6).Stamina),

        // Buildings.
        [BuildingStat.ArmySize] = Plus(Most((t, troops) => Sends(t, ExpeditionTasks.Garrison, troops))),
        [BuildingStat.ArmyLimit] = Plus(Most(SendsMarches)),
        [BuildingStat.StationSlots] = Plus(Most(Stations)),
        [BuildingStat.TroopTrainCapacity] = Plus(Most((t, amount) => Trains(t, "u_inf_1", amount))),
        [BuildingStat.TroopTrainSpeed] = Faster(t => TrainingTime(t, "u_inf_4")),
        [BuildingStat.InfirmaryCapacity] = Plus(t => Side(t).Armies[0].Beds),
        [BuildingStat.WallHealth] = Plus(t => Mended(t, 1e7)),
        [BuildingStat.WallRepair] = Plus(t => Mended(t, 100) / 100),
        [BuildingStat.WallDefense] = Faster(WallLoss),
        [BuildingStat.TrapCapacity] = Plus(Most((t, amount) => Trains(Knowing(t, "ainf_tier_1"), "t_ainf_1", amount))),
        [BuildingStat.ResearchSpeed] = Faster(StudyTime),
        [BuildingStat.AlliedArmySize] = Plus(Most((t, troops) => Sends(t, ExpeditionTasks.Reinforce, troops))),
        [BuildingStat.AlliedSpeed] = Faster(t => Way(t, ExpeditionTasks.Reinforce)),
        [BuildingStat.HelpForBuildings] = Plus(t => { BuildingTime(t); return Helps(t, "building", Farm(t).Id); }),
        [BuildingStat.HelpForResearch] =
            Plus(t => { StudyTime(t); return Helps(t, "research", t[Me].Research.Study!.Id); }),
        [BuildingStat.RallySize] = Plus(t => Rallies.RoomAt(t[Me])),
        [BuildingStat.RallyAttack] = More(t => Side(t, Army(t, Me, ExpeditionTasks.LeadRally, 1)).Force),
        [BuildingStat.SupplyCapacity] = Plus(Most(Supplies)),
        [BuildingStat.SupplyTax] = Plus(Toll),
        [BuildingStat.SupplySpeedBoost] = Faster(t => Way(t, ExpeditionTasks.Supply)),

        // Drums, lanterns and horns.
        ["boost army_atk"] = More(t => Fallen(t).Attackers),
        ["boost army_def"] = Faster(t => Fallen(t).Defenders),
        ["boost monster_hunter"] = More(Blow),
    };

    /// <summary>What is told or chosen, not counted; what never grows; and what only the client's tables need.</summary>
    static readonly string[] others = ["intelligence_report", "gathering_priority", "rally_priority",
        BuildingStat.WatchtowerLevel, BuildingStat.SupplySpeed, "production_per_hour", "bonus_capacity"];

    static PromiseTests()
    {
        foreach (var resource in GameConstants.ResourceIds)
        {
            promises[resource + Tech.ProductionSuffix] = More(t => Produced(t, resource));
            promises[$"battle_skill_{resource}_prod"] = More(t => Produced(t, resource));
            promises[BuildingStat.ProductionPrefix + resource] = Plus(t => Produced(t, resource));
            promises[BuildingStat.CapacityPrefix + resource] = Plus(t => Stored(t, resource, seconds: 1e8));
            promises[BuildingStat.VaultPrefix + resource] = Plus(t => Kept(t, resource));
        }
        foreach (var unit in UnitTables.Kinds.Where(unit => unit.Class.UnlockEffect is not null))
            promises[unit.Class.UnlockEffect!] = Plus(t => Trains(t, unit.Id, 1) ? 1 : 0);
        for (var level = 1; level <= 5; level++)
        {
            var monster = level;
            promises[$"monster_{monster}_unlock"] = Plus(t => Hunts(t, monster, 1) ? 1 : 0);
        }
        foreach (var (type, copies) in BuildingTables.Levels.Select(level => (level.Type, "max_buildings_" + level.Type)))
            promises[copies] = Plus(t => t[Me].Town.AllowedCopies(type));
    }

    [Fact]
    public async Task Everything_does_what_it_promises()
    {
        await using var server = await TestServer.Start(quiet: true);
        await server.Join(Me);
        await server.Join(Mate);
        var faults = new List<string>();
        foreach (var (id, from, to, before, after) in Promised.Where(one => !others.Contains(one.Id)))
        {
            if (!promises.TryGetValue(id, out var promise))
            {
                faults.Add($"{id} is kept by nobody");
                continue;
            }
            var (little, much) = (await promise.Measure(server, before), await promise.Measure(server, after));
            var (shown, said) = (promise.Shows(little, much), promise.Says(from, to));
            if (!(Math.Abs(shown - said) <= 0.01 * Math.Abs(said)))
                faults.Add($"{id} from {from} to {to} gives {shown:0.###} instead of {said:0.###} ({little} to {much})");
        }
        Assert.Empty(faults);
    }

    /// <summary>Energy is rounded up, so that small steps could come to nothing.</summary>
    [Fact]
    public void Each_level_of_light_steps_spares_energy_for_prey_that_can_be_hunted_by_then()
    {
        var prey = Tables.Rows<MonsterOverallData>("monsters_overall").DistinctBy(row => row.lvl);
        var percent = 0f;
        foreach (var level in ResearchTables.Levels.Where(level => level.Effect == Tech.EnergySaver))
        {
            int Effort(MonsterOverallData monster, float less) =>
                Rules.Hunting.EnergyCost(monster.energy_cost, Bonuses.None with { Research = _ => less });
            bool IsHunted(MonsterOverallData monster) => ResearchTables.Levels.Any(oath =>
                oath.Effect == $"monster_{monster.lvl}_unlock" && oath.AcademyLevel <= level.AcademyLevel);
            var next = level.Gives.numVal;
            Assert.Contains(prey.Where(IsHunted), monster => Effort(monster, next) < Effort(monster, percent));
            percent = next;
        }
    }

    [Fact]
    public async Task Higher_towers_and_better_scouts_tell_more()
    {
        await using var server = await TestServer.Start(quiet: true);
        await server.Join(Me);
        await server.Join(Mate);
        async Task<int[]> Tell(int levels, Func<Trial, int, int> told) =>
            [.. await Task.WhenAll(Enumerable.Range(1, levels).Select(level => Trial.Run(server, t =>
            {
                Prepare(t);
                return told(t, level);
            })))];
        var (towers, scouts) = (await Tell(Curves.HighestLevel, SeenFromTower), await Tell(5, SeenByScout));
        Assert.Equal(towers.Distinct().Order(), towers);
        Assert.Equal(scouts.Distinct().Order(), scouts);
    }

    /// <summary>All that content promises, each without it, or with little of it, and with as much as there is.</summary>
    static IEnumerable<(string Id, double From, double To, Action<Trial> Before, Action<Trial> After)> Promised =>
    [
        .. from level in ResearchTables.Levels
           where level.Level == ResearchTables.Highest[level.Id]
           select (level.Effect, 0.0, level.Value is double percent ? percent : 1, Nothing,
               Change(player => player.Research.Unlocked[level.Id] = level.Level)),
        .. from skill in Tables.Rows<PassiveSkillData>("battle_skills")
           let hero = HeroTables.Heroes.First(hero => skill.skill_id.EndsWith("_" + hero.FirstPerk)
               || skill.skill_id.EndsWith("_" + hero.SecondPerk) || skill.skill_id == HeroSkill.Tactic)
           select (skill.skill_id, 0.0, (double)skill.grade_legendary, Nothing, Change(player => Lead(player, hero.Id))),
        .. from highest in BuildingTables.Levels
           where highest.Level == Curves.HighestLevel
           from statistic in highest.Statistics
           let half = BuildingTables.Find(highest.Type, Curves.HighestLevel / 2)!
           select (statistic.Key, half.Statistics[statistic.Key], statistic.Value, Raise(half), Raise(highest)),
        .. from buff in Tables.Rows<BuffOverallData>("buffs_overall")
           from effect in Tables.Rows<BuffEffectData>("buffs_numeric_effects")
           where buff.buff_effects.Contains(effect.effect_id)
           select ("boost " + effect.buff_base_effect, 0.0, (double)effect.numeric_value, Nothing, Change(player =>
               player.Buffs.Add(new(buff.buff_id, DateTime.MinValue, DateTime.MaxValue)))),
    ];

    static readonly Action<Trial> Nothing = _ => { };

    static Action<Trial> Change(Action<Player> change) => t => { change(t[Me]); };

    static void Lead(Player player, string kind)
    {
        player.Heroes.Heroes.Add(new Hero { Id = "best", Kind = kind, Rank = HeroTables.Ranks, Grade = "legendary" });
        player.Heroes.Leader = "best";
    }

    /// <summary>At the mate's, too: some buildings serve those who visit.</summary>
    static Action<Trial> Raise(BuildingLevel level) => t =>
    {
        foreach (var player in new[] { t[Me], t[Mate] })
            player.Town.Buildings.Find(building => building.Type == level.Type)!.Level = level.Level;
    };

    // How a promise shows.
    static Promise More(Measure measure) =>
        new(measure, (before, after) => after / before, (from, to) => (100 + to) / (100 + from));
    static Promise More(Func<Trial, double> measure) => More(Of(measure));
    static Promise Faster(Func<Trial, double> measure) =>
        new(Of(measure), (before, after) => before / after, (from, to) => (100 + to) / (100 + from));
    static Promise Plus(Measure measure) => new(measure, (before, after) => after - before, (from, to) => to - from);
    static Promise Plus(Func<Trial, double> measure) => Plus(Of(measure));

    static Measure Of(Func<Trial, double> look) => (server, prepare) => Trial.Run(server, t =>
    {
        Prepare(t);
        prepare(t);
        return look(t);
    });

    /// <summary>The largest number that is accepted.</summary>
    static Measure Most(Func<Trial, int, bool> accepts) => async (server, prepare) =>
    {
        var (most, tooMany) = (0, 2_000_000);
        while (tooMany - most > 1)
        {
            var number = (most + tooMany) / 2;
            if (await Of(t => accepts(t, number) ? 1 : 0)(server, prepare) > 0) most = number;
            else tooMany = number;
        }
        return most;
    };
}
