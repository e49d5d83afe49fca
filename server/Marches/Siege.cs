using Ostrevalde.Rules.Battle;
using Ostrevalde.Server.Living;
using Ostrevalde.Server.Map;
using Ostrevalde.Server.Mates;
using Ostrevalde.Server.Units;

namespace Ostrevalde.Server.Marches;

/// <summary>Armies before a castle, and everybody who stands for it.</summary>
static class Siege
{
    /// <summary>A garrison meets the enemy before the wall. Other allies fight beside the owner.</summary>
    /// <param name="attackers">Whoever leads them comes first.</param>
    /// <returns>Whether they have won.</returns>
    public static bool Storm(Step step, Host[] attackers, Player defender, string type)
    {
        foreach (var attacker in attackers) attacker.Owner.Count(step, Statistics.Attacks);
        foreach (var ally in step.GuestsOf(defender).Where(ally => ally.IsWaiting))
            step.PushTo(defender.Id, Topics.AssistAttacked, Assists.ToWire(step, ally));
        if (Hosts(step, defender, ExpeditionTasks.Garrison) is [var garrison, ..]
            && !Battles.Meet(step, BattleReport.Garrison, attackers, garrison, reader: defender)) return false;
        Host[] guests = [.. Hosts(step, defender, ExpeditionTasks.Reinforce),
            .. Hosts(step, defender, ExpeditionTasks.JoinRally)];
        var report = Battles.Fight(step, type, attackers, Behind(step, defender, guests), [new(defender, null), .. guests]);

        defender.Town.WallHitPoints = report.defender!.wall!.currentHp;
        defender.Town.LastSiege = step.Now;
        foreach (var loot in report.loots ?? []) defender.Town.Stocks[loot.lootId] -= loot.amount;
        foreach (var guest in guests.Where(guest => guest.March!.Troops.Total == 0)) Battles.DriveAway(step, guest);
        Castles.ShowSiege(step, defender, report.IsWon);
        step.PushTo(defender.Id, Topics.Refresh, new(town: true, army: true, assist: guests.Length > 0));
        if (report.IsWon) Recovery.Begin(step, defender);
        Habits.Remark(step, defender, report.IsWon ? "lost" : "held");
        return report.IsWon;
    }

    static Host[] Hosts(Step step, Player defender, string task) =>
    [
        .. from march in step.GuestsOf(defender).ToArray()
           where march.Task == task && march.IsWaiting
           select new Host(step.FindPlayer(march.Player)!, step.World.Marches.Find(march.Id)),
    ];

    static BattleSide Behind(Step step, Player defender, Host[] guests)
    {
        var side = new Host(defender, null).Side(step, guests);
        var maximum = defender.Bonuses.Buildings(BuildingStat.WallHealth);
        return side with
        {
            Host = side.Host with { wall = new(defender.Town.WallHitPoints, defender.Town.WallHitPoints, maximum) },
            Unguarded = defender.Town.Stocks.ToDictionary(stock => stock.Key,
                stock => (long)(stock.Value - defender.Bonuses.Buildings(BuildingStat.VaultPrefix + stock.Key))),
        };
    }
}
