using Ostrevalde.Rules.Battle;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Living;
using Ostrevalde.Server.Map;

namespace Ostrevalde.Server.Marches;

/// <summary>Storms a castle and carries off what does not lie in the vault.</summary>
sealed class AttackCastle : Errand
{
    public override void Prepare(Step step, Player player, March march, Field? field, ExpeditionStartRequest order)
    {
        Refuse.If(field?.Entity != Field.Town, "no castle here", "NoTown");
        var defender = step.FindPlayer(field.Holder)!;
        Refuse.If(player.IsAlliedWith(defender), "ally", "UsersHaveSameGuild");
        Refuse.If(defender.IsShielded, "shield", "CannotAttackProtected");
        Castles.DropShield(step, player);
    }

    public override void Arrive(Step step, Player player, March march)
    {
        if (Castles.OwnerAt(step, march.Kingdom, march.Target) is { IsShielded: false } defender && defender != player && !player.IsAlliedWith(defender))
            Storm(step, new(player, march), defender, BattleReport.Castle);
        MarchEvents.TurnBack(step, march);
    }

    /// <summary>A garrison meets the enemy before the wall. Those who came to reinforce fight beside the owner.</summary>
    public static void Storm(Step step, Host attacker, Player defender, string type)
    {
        if (Guests(step, defender, ExpeditionTasks.Garrison) is [var garrison, ..] && !Battles.Meet(step, BattleReport.Garrison, attacker, garrison)) return;
        var guests = Guests(step, defender, ExpeditionTasks.Reinforce);
        var report = Battles.Fight(step, type, attacker.Side(step), Behind(step, defender, guests), attacker, [new(defender, null), .. guests]);

        defender.Town.WallHitPoints = report.defender!.wall!.currentHp;
        defender.Town.LastSiege = step.Now;
        foreach (var loot in report.loots ?? [])
        {
            defender.Town.Stocks[loot.lootId] -= loot.amount;
            attacker.March!.Loot[loot.lootId] = attacker.March.Loot.GetValueOrDefault(loot.lootId) + loot.amount;
        }
        Castles.ShowSiege(step, defender, report.IsWon);
        step.PushTo(defender.Id, Topics.Refresh, new(town: true, army: true));
        if (report.IsWon) Recovery.Begin(step, defender);
    }

    static Host[] Guests(Step step, Player defender, string task) =>
    [
        .. from march in step.World.Marches.All
           where march.Task == task && march.IsWaiting && march.Kingdom == defender.Kingdom && march.Target.SequenceEqual(defender.Castle)
           select new Host(step.FindPlayer(march.Player)!, step.World.Marches.Find(march.Id)),
    ];

    static BattleSide Behind(Step step, Player defender, Host[] guests)
    {
        var (side, maximum) = (new Host(defender, null).Side(step, guests), defender.Bonuses.Buildings("wall_max_hp"));
        return side with
        {
            Host = side.Host with { wall = new(defender.Town.WallHitPoints, defender.Town.WallHitPoints, maximum) },
            Unguarded = defender.Town.Stocks.ToDictionary(stock => stock.Key, stock => (long)(stock.Value - defender.Bonuses.Buildings("max_storage_" + stock.Key))),
        };
    }
}
