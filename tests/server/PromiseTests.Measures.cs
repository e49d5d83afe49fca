using System.Text.Json.Nodes;
using Ostrevalde.Rules.Battle;
using Ostrevalde.Rules.Tables;
using Ostrevalde.Rules.Wire;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Map;
using Ostrevalde.Server.Marches;
using Ostrevalde.Server.Town;
using static Ostrevalde.Rules.Wire.UnitStatusResponse;
using BuildingId = Ostrevalde.Rules.Wire.GameConstants.Building;
using BuildingStat = Ostrevalde.Rules.Wire.GameConstants.BuildingStat;

namespace Ostrevalde.Server.Tests;

// How things are measured: as a player would notice them, by the routes that he uses.
partial class PromiseTests
{
    const int Plenty = 10_000_000;
    const string Infantry = "u_inf_1";

    static readonly int dearestHunt = Tables.Rows<MonsterOverallData>("monsters_overall").Max(row => row.energy_cost);

    /// <summary>Somebody with a bit of everything who has learned nothing yet, and a mate who lives far away.</summary>
    static void Prepare(Trial t)
    {
        foreach (var player in new[] { t[Me], t[Mate] })
        {
            foreach (var (place, type) in new[] { "academy", "embassy", "trading_post", "battle_hall" }.Index())
                player.Town.Add(type, 10 + 5 * place, 0);
            player.Town.Buildings[0].Level = Curves.HighestLevel;
            foreach (var resource in GameConstants.ResourceIds) player.Town.Stocks[resource] = Plenty;
            player.Army.Troops.Home = UnitTables.Troops.ToDictionary(unit => unit.Id, _ => 10_000);
            player.Research.Unlocked = [];
            player.Heroes.Leader = "";
            player.Buffs.Clear();
        }
        var free = Places.All.Where(site => t.Step.World.Fields.LookAt(Kingdom.Home, site) is null);
        Castles.Settle(t.Step, t[Mate], Kingdom.Home, free.MaxBy(site => Places.Distance(site, t[Me].Castle))!);
    }

    static Trial Knowing(Trial t, string technology)
    {
        t[Me].Research.Unlocked.TryAdd("rsrch_" + technology, 1);
        return t;
    }

    static double SecondsTo(Trial t, DateTime? end) => (end!.Value - t.Step.Now).TotalSeconds;

    // At home.

    static Building Farm(Trial t) => t[Me].Town.Buildings.Find(building => building.Type == BuildingId.Farm)!;

    static double BuildingTime(Trial t)
    {
        Farm(t).Level = 5;
        t.Ask(Me, $"POST /building/upgrade/{Farm(t).Id}", new UpgradeRequest());
        return SecondsTo(t, Farm(t).Finish);
    }

    static double StudyTime(Trial t)
    {
        t.Ask(Me, "POST /research/start", new ResearchRequest("rsrch_wood"));
        return SecondsTo(t, t[Me].Research.Study!.Finish);
    }

    static bool Trains(Trial t, string unit, int amount)
    {
        var stack = SpecificUnitStack.Of(unit, amount, unit.StartsWith("t_"));
        return unit.StartsWith("t_") ? t.Accepts(Me, "POST /traps/build", new TrainRequest(traps: stack))
            : t.Accepts(Me, "POST /troops/train", new TrainRequest(troops: stack));
    }

    static double TrainingTime(Trial t, string unit)
    {
        Assert.True(Trains(Knowing(t, unit[2..^2] + "_tier_4"), unit, 30));
        return SecondsTo(t, t[Me].Army.Of(unit.StartsWith("t_")).Orders[0].Finish);
    }

    static double HealingTime(Trial t)
    {
        t[Me].Army.Troops.Wounded[Infantry] = 100;
        t.Ask(Me, "POST /troops/heal/start", new HealRequest(troops: [new(Infantry, amount: 100)]));
        return SecondsTo(t, t[Me].Army.Troops.Orders[0].Finish);
    }

    static double Stored(Trial t, string resource, double seconds)
    {
        t[Me].Town.Stocks[resource] = 0;
        t[Me].Army.Troops.Home.Clear();
        t.Wait(seconds);
        return t[Me].Town.Stocks[resource];
    }

    static double Produced(Trial t, string resource) => Stored(t, resource, seconds: 3600);

    static double Mended(Trial t, double seconds)
    {
        t[Me].Town.WallHitPoints = 0;
        t.Wait(seconds);
        return t[Me].Town.WallHitPoints;
    }

    static (double Energy, double Stamina) Rested(Trial t, double seconds)
    {
        (t[Me].Profile.Energy, t[Me].Profile.Stamina) = (0, 0);
        t.Wait(seconds);
        return (t[Me].Profile.Energy, t[Me].Profile.Stamina);
    }

    static bool Stations(Trial t, int heroes)
    {
        string[] ids = [.. Enumerable.Range(0, Math.Min(heroes, 9)).Select(number => $"guard {number}")];
        t[Me].Heroes.Heroes.AddRange(ids.Select(id => new Heroes.Hero { Id = id, Kind = "hero_elf_1" }));
        return t.Accepts(Me, "POST /army/station", new StationRequest(heroIds: ids));
    }

    static double Helps(Trial t, string type, string id) =>
        (double)t.Ask(Me, "POST /guild/help/start", new HelpStartRequest(id, type))!["limit"]!;

    // On the way.

    const string Start = "POST /expedition/start";

    static March Send(Trial t, ExpeditionStartRequest order) =>
        t.Step.World.Marches.Find(t.Ask(Me, Start, order)!["_id"]!.ToString())!;

    static ExpeditionStartRequest Order(Trial t, string task, int troops) =>
        new(t[Mate].Castle, task) { army = [new(Infantry, amount: troops)] };

    static bool Sends(Trial t, string task, int troops) => t.Accepts(Me, Start, Order(t, task, troops));

    static bool SendsMarches(Trial t, int marches) =>
        Enumerable.Range(0, marches).All(_ => Sends(t, ExpeditionTasks.Reinforce, troops: 1));

    /// <summary>Something to hunt or to gather where nothing stood, beside the mate's castle.</summary>
    static int[] Wild(Trial t, string entity, int level)
    {
        var (fields, castle) = (t.Step.World.Fields, t[Mate].Castle);
        var place = Enumerable.Range(1, 9).Select(step => new[] { castle[0] + step, castle[1] })
            .First(place => fields.LookAt(Kingdom.Home, place) is null);
        fields.Put(new Field { Kingdom = Kingdom.Home, Place = place, Entity = entity, Level = level, Amount = Plenty });
        return place;
    }

    static ExpeditionStartRequest Hunt(Trial t, int level, int attacks = 1) =>
        new(Wild(t, "monster_1", level), ExpeditionTasks.Hunt)
        {
            army = [new(Infantry, amount: 100)], heroes = ["h1"], multiple = attacks,
        };

    static bool Hunts(Trial t, int level, int attacks)
    {
        t[Me].Profile.Energy = Plenty;
        return t.Accepts(Me, Start, Hunt(t, level, attacks));
    }

    static double HuntingEffort(Trial t)
    {
        var before = t[Me].Profile.Energy;
        Send(Knowing(t, "hunt_5"), Hunt(t, level: 5));
        return before - t[Me].Profile.Energy;
    }

    static double Blow(Trial t)
    {
        var march = Send(Knowing(t, "hunt_1"), Hunt(t, level: 1));
        Errands.Of(march.Task).Arrive(t.Step, t[Me], march);
        return Plenty - t.Step.World.Fields.LookAt(Kingdom.Home, march.Target)!.Amount;
    }

    /// <summary>Milliseconds to the mate's castle, or to a monster beside it.</summary>
    static double Way(Trial t, string task) => Send(Knowing(t, "hunt_1"), task switch
    {
        ExpeditionTasks.Hunt => Hunt(t, level: 1),
        ExpeditionTasks.Supply => Goods(t, 100),
        _ => Order(t, task, troops: 1),
    }).Way;

    static (double Seconds, double Load) Gather(Trial t)
    {
        var march = Send(t,
            new(Wild(t, "maptile_food", 1), ExpeditionTasks.Gather) { army = [new(Infantry, amount: 100)] });
        var errand = Errands.Of(march.Task);
        errand.Arrive(t.Step, t[Me], march);
        var seconds = march.Length / 1000.0;
        t.Wait(seconds);
        errand.Finish(t.Step, t[Me], march);
        return (seconds, march.Loot["food"]);
    }

    static ExpeditionStartRequest Goods(Trial t, int amount) =>
        new(t[Mate].Castle, ExpeditionTasks.Supply) { supplies = [new("food", amount)] };

    /// <param name="arriving">What the toll leaves.</param>
    static bool Supplies(Trial t, int arriving)
    {
        var toll = t[Me].Bonuses.Buildings(BuildingStat.SupplyTax) / 100;
        var amount = (int)(arriving / (1 - toll));
        while (Rules.Supply.Arriving(amount, toll) < arriving) amount++;
        return t.Accepts(Me, Start, Goods(t, amount));
    }

    static double Toll(Trial t)
    {
        var (march, before) = (Send(t, Goods(t, 1000)), t[Mate].Town.Stocks["food"]);
        Errands.Of(march.Task).Arrive(t.Step, t[Me], march);
        return 100 - (t[Mate].Town.Stocks["food"] - before) / 10;
    }

    // In battle.

    static BattleSide Side(Trial t, March? march = null) => new Host(t[Me], march).Side(t.Step);

    static UnitFigures Fighter(Trial t, string unit)
    {
        t[Me].Army.Traps.Home["t_ainf_1"] = 1;
        return Side(t).Armies[0].Regiments.First(regiment => regiment.Unit == unit).Figures;
    }

    static March Army(Trial t, string player, string task, int troops)
    {
        var owner = t[player];
        owner.Army.Troops.Away[Infantry] = troops;
        return new()
        {
            Id = "army", Player = owner.Id, Kingdom = owner.Kingdom, Task = task,
            Origin = owner.Castle, Target = t[Me].Castle, Troops = new() { [Infantry] = troops },
        };
    }

    static Host Enemy(Trial t, int troops) => new(t[Mate], Army(t, Mate, ExpeditionTasks.AttackCastle, troops));

    /// <summary>How many fall in the first round of a large battle at the own castle.</summary>
    static (double Attackers, double Defenders) Fallen(Trial t)
    {
        t[Me].Army.Troops.Home = new() { [Infantry] = Plenty };
        var report = Battles.Fight(t.Step, BattleReport.Castle, [Enemy(t, Plenty)], Side(t), [new(t[Me], null)]);
        return (report.rounds![0].attackPlayer.defeated[0].amount, report.rounds[0].defensePlayer.defeated[0].amount);
    }

    static double WallLoss(Trial t)
    {
        t[Me].Army.Troops.Home.Clear();
        t[Me].Town.WallHitPoints = 1000;
        Siege.Storm(t.Step, [Enemy(t, troops: 100)], t[Me], BattleReport.Castle);
        return 1000 - t[Me].Town.WallHitPoints;
    }

    /// <summary>Plunderers take half of what they find, so that the rest tells what they didn't.</summary>
    static double Kept(Trial t, string resource)
    {
        t[Me].Army.Troops.Home.Clear();
        t[Me].Town.WallHitPoints = 0;
        Siege.Storm(t.Step, [Enemy(t, Plenty)], t[Me], BattleReport.Castle);
        return 2 * t[Me].Town.Stocks[resource] - Plenty;
    }

    // How much is told.

    static int Facts(JsonNode? node) => node switch
    {
        JsonObject told => told.Sum(part => Facts(part.Value)),
        JsonArray all => all.Sum(Facts),
        // What nobody knows is sent as nothing.
        JsonValue value => value.ToJsonString() is "0" or "false" or "\"\"" ? 0 : 1,
        _ => 0,
    };

    /// <summary>Of an army with a hero that comes from a neighbour.</summary>
    static int SeenFromTower(Trial t, int level)
    {
        var enemy = t.Step.World.Players.All.First(player => player.LivesHere && !player.IsAlliedWith(t[Me])
            && player.Kingdom == Kingdom.Home);
        enemy.Heroes.Leader = enemy.Heroes.Heroes[0].Id;
        var march = Army(t, enemy.Name, ExpeditionTasks.AttackCastle, troops: 123);
        march.Heroes = [enemy.Heroes.Leader];
        march.End = t.Step.Now.AddMinutes(1);
        t.Step.World.Marches.Add(march.Id, march);
        t[Me].Town.Buildings.Find(building => building.Type == BuildingId.Watchtower)!.Level = level;
        return Facts(t.Ask(Me, "GET /watchtower/info"));
    }

    /// <summary>Of a castle with heroes, traps, wounded and guests.</summary>
    static int SeenByScout(Trial t, int level)
    {
        foreach (var task in new[] { ExpeditionTasks.Garrison, ExpeditionTasks.Reinforce })
        {
            var guest = Send(t, Order(t, task, troops: 123));
            guest.Status = ExpeditionStatuses.Wait;
        }
        var host = t[Mate];
        host.Army.Traps.Home["t_ainf_1"] = host.Army.Traps.Wounded["t_ainf_1"] = host.Army.Troops.Wounded[Infantry] = 123;
        host.Heroes.Leader = "h1";
        return Facts(JsonNode.Parse(Http.Json.Write(new ScoutReport(t.Step,
            Tables.Rows<ScoutLevelData>("research_scout").First(row => row.scout_level == level),
            t.Step.World.Fields.LookAt(host.Kingdom, host.Castle)!, host).Write())));
    }
}
