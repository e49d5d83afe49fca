using Ostrevalde.Rules.Battle;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Marches;
using Ostrevalde.Server.Research;
using Ostrevalde.Server.Town;

namespace Ostrevalde.Server.Dev;

/// <summary>Fights battles that nobody has, with armies, towns and heroes as a developer wants them.</summary>
static class Simulation
{
    const int Most = 1_000_000_000;

    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Other.BattleSimulate, Fight);
        routes.On(ServerMethods.Other.MonsterSimulate, Attack);
    }

    static BattleReport Fight(Call call, BattleInput input)
    {
        var defender = Refuse.IfNull(input.defender, "defender");
        var bonuses = BonusesOf(defender);
        var hasWall = defender.buildings.Exists(building => building.building_type == BuildingId.Wall);
        var side = SideOf(defender, bonuses, atHome: true, defender.wall.maxDamagedTraps);
        BattleReport.WallStatus? wall =
            hasWall ? new(defender.wall.hp, defender.wall.hp, bonuses.Buildings(BuildingStat.WallHealth)) : null;
        side = side with
        {
            Host = side.Host with { wall = wall },
            WallBoost = bonuses.Buildings(BuildingStat.WallDefense),
            Unguarded = defender.inventory.ToDictionary(stock => stock.resource_id ?? "", stock => Above(stock, bonuses)),
        };
        var attacker = Refuse.IfNull(input.attacker, "attacker");
        return TroopBattle.Fight(BattleReport.Castle, SideOf(attacker, BonusesOf(attacker), atHome: false), side);
    }

    static long Above(BattleInput.DefenderResource stock, Bonuses bonuses) =>
        stock.amount - (long)bonuses.Buildings(BuildingStat.VaultPrefix + stock.resource_id);

    static InboxMessageDetailsHunt Attack(Call call, BattleInput input)
    {
        var attacker = Refuse.IfNull(input.attacker, "attacker");
        var monster = Refuse.IfNull(input.monster, "monster");
        var side = SideOf(attacker, BonusesOf(attacker), atHome: false);
        var id = monster.id ?? "";
        var army = side.Armies[0].Regiments;
        var hit = Rules.Hunting.Hit(army.Select(regiment => (regiment.Count, regiment.Figures.Attack)), side.Force,
            monster.damageBoost);
        var left = (float)Math.Max(0, monster.hp - Math.Max(1, monster.multiple) * hit);
        var loot = left < 1 ? Hunt.Prizes(call, id, monster.lvl) : [];
        return new(
            new(new(monster.hp, monster.hp, left), new(entity: id, lvl: monster.lvl)),
            new("", "", "", side.Host.might!.start, 0, 1 + monster.damageBoost / 100, Hunted(army, monster.lvl), [], new()),
            [.. loot.Select(prize => new InboxMessageDetailsHunt.Loot(prize.Key, (int)prize.Value))],
            left < 1 ? BattleReport.PhaseResult.Success : BattleReport.PhaseResult.Failure);
    }

    static InboxMessageDetailsHunt.Player.Army Hunted(IReadOnlyList<Regiment> army, int level)
    {
        InboxMessageDetailsHunt.Player.Unit[] Count(Func<int, int> fallen) =>
            [.. army.Select(regiment =>
                new InboxMessageDetailsHunt.Player.Unit(regiment.Unit, regiment.Count - fallen(regiment.Count)))];
        return new(Count(_ => 0), Count(count => Rules.Hunting.Losses(count, level)), Rules.Hunting.LossPercent(level));
    }

    static BattleSide SideOf(BattleInput.Attacker side, Bonuses bonuses, bool atHome, int benches = 0)
    {
        OwnedArmy Muster(BattleInput.Army army) => new("", [.. army.army.Select(stack => Regiment(stack, bonuses))], atHome,
            army.maxWounded > 0 ? army.maxWounded : (int)bonuses.Buildings(BuildingStat.InfirmaryCapacity),
            benches > 0 ? benches : int.MaxValue);

        OwnedArmy[] armies = [Muster(side.hostArmy), .. side.coalition.Select(Muster)];
        var might = armies.Sum(army => army.Regiments.Sum(regiment => regiment.Count * regiment.Figures.Might));
        var heroes = side.heroes.Select(hero => new BattleReport.Hero(hero.hero_id ?? "", grade: hero.grade));
        return new(new() { heroes = [.. heroes], might = new(might, might) }, armies);
    }

    static Regiment Regiment(BattleInput.BattleUnitStack stack, Bonuses bonuses)
    {
        var kind = Refuse.IfNull(UnitTables.Find(stack.unit_id ?? ""), $"unit {stack.unit_id}");
        Refuse.If(stack.amount is < 0 or > Most, "amount");
        return new(kind.Id, kind.Type, kind.Tier, stack.amount, kind.With(bonuses));
    }

    static Bonuses BonusesOf(BattleInput.Attacker side)
    {
        var knowledge = new Knowledge();
        foreach (var technology in side.technology)
        {
            var id = technology.technology_id ?? "";
            var level = Refuse.IfNull(ResearchTables.Find(id, technology.technology_lvl), $"technology {id}");
            knowledge.Unlocked[level.Id] = level.Level;
        }
        var town = new Holding { Buildings = [.. side.buildings.Select(Building)] };
        var research = new Bonuses(knowledge.Effect, _ => 0);
        return research with { Buildings = id => town.Statistics(research).GetValueOrDefault(id) };
    }

    static Building Building(BattleInput.Building building)
    {
        var type = building.building_type ?? "";
        var level = Refuse.IfNull(BuildingTables.Find(type, building.building_lvl), $"building {type}");
        return new() { Id = "", Type = level.Type, Level = level.Level };
    }
}
