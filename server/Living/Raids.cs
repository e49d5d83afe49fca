using Ostrevalde.Server.Map;

namespace Ostrevalde.Server.Living;

/// <summary>When and how hard a player may be attacked. He should be kept awake, never be ruined.</summary>
static class Raids
{
    const int SafeBelowCastle = 5, EverySoManyIsHard = 5;
    const double ShortestWay = 25;

    static readonly TimeSpan whileHere = TimeSpan.FromHours(8), whileAway = TimeSpan.FromDays(1);

    public static bool Try(Step step, Player raider)
    {
        var here = step.World.Hub.Players.ToHashSet();
        var victim = step.World.Fields.All.Where(field => field.Entity == Field.Town && field.Kingdom == raider.Kingdom
                && !Player.IsNeighbour(field.Holder)
                && Places.Distance(field.Place, raider.Castle) is > ShortestWay and < Household.Shire)
            .Select(field => step.World.Players.Look(field.Holder)!)
            .FirstOrDefault(player => player.Town.HighestLevel(BuildingId.Castle) >= SafeBelowCastle
                && !player.IsAlliedWith(raider)
                // A handful of men before a great army is no danger, only a joke.
                && Outings.MightOf(raider.Army.Troops.Home) > Outings.MightOf(player.Army.Troops.Home) / 2
                && step.Now >= player.LastRaid + (here.Contains(player.Id) ? whileHere : whileAway));
        return victim is not null && step.FindPlayer(victim.Id) is { IsShielded: false } player && Attack(step, raider, player);
    }

    /// <summary>Somebody sets out against a player now, however safe he is.</summary>
    public static bool Order(Step step, Player player)
    {
        Castles.DropShield(step, player);
        return step.World.Players.All.Where(other => Player.IsNeighbour(other.Id) && other.Kingdom == player.Kingdom
                && !other.IsAlliedWith(player) && Places.Distance(other.Castle, player.Castle) > ShortestWay)
            .OrderBy(other => Places.Distance(other.Castle, player.Castle)).Select(other => other.Id).ToArray()
            .Any(raider => Attack(step, step.FindPlayer(raider)!, player));
    }

    static bool Attack(Step step, Player raider, Player player)
    {
        if (!Outings.Send(step, raider, ExpeditionTasks.AttackCastle, player.Castle, Army(step, raider, player)))
            return false;
        player.LastRaid = step.Now;
        player.RaidsEver++;
        return true;
    }

    /// <summary>Mostly too few to win. Now and then somebody comes who means it.</summary>
    static Dictionary<string, int> Army(Step step, Player raider, Player victim)
    {
        var strength = victim.RaidsEver % EverySoManyIsHard == EverySoManyIsHard - 1
            ? 1.3 : 0.6 + 0.2 * step.Chance.NextDouble();
        var wanted = Outings.MightOf(victim.Army.Troops.Home) * strength;
        var home = raider.Army.Troops.Home;
        var share = Math.Min(wanted / Math.Max(Outings.MightOf(home), 1), 1);
        return home.Select(troop => KeyValuePair.Create(troop.Key, (int)(troop.Value * share)))
            .Where(troop => troop.Value > 0).ToDictionary();
    }
}
