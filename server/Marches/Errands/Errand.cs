using Ostrevalde.Server.Map;

namespace Ostrevalde.Server.Marches;

/// <summary>What a march is sent out for. Each errand is a class of its own,
/// and <see cref="Errands"/> knows them all.</summary>
abstract class Errand
{
    public virtual bool NeedsTroops => true;

    public virtual bool CanBeRecalled => true;

    /// <summary>Refuses what can't be done, and takes what it costs beside the army.</summary>
    /// <param name="field">What stands at the target.</param>
    public abstract void Prepare(Step step, Player player, March march, Field? field, ExpeditionStartRequest order);

    /// <summary>Seconds for a tile.</summary>
    public virtual float Pace(Step step, Player player, March march) =>
        Rules.Marches.Pace(march.SlowestPace, player.Bonuses);

    public virtual int MostTroops(Player player, March march) =>
        Rules.Marches.MostTroops((int)player.Bonuses.Buildings(BuildingStat.ArmySize),
            march.Heroes.Select(id => player.Heroes.Named(id).Command));

    /// <summary>The first leg. Rallies wait at home before it.</summary>
    public virtual void SetOut(Step step, March march) =>
        MarchEvents.Begin(step, march, ExpeditionStatuses.Travel, march.Way);

    /// <summary>It stands at the target.</summary>
    /// <returns>Why it has come <see cref="InVain"/>, or nothing.</returns>
    public abstract string? Arrive(Step step, Player player, March march);

    /// <summary>Its time there is over.</summary>
    public virtual void Finish(Step step, Player player, March march) => MarchEvents.TurnBack(step, march);

    /// <summary>It leaves before its time, called back or beaten.</summary>
    public virtual void Leave(Step step, Player player, March march) { }

    /// <summary>It is home again.</summary>
    public virtual void End(Step step, March march) { }

    /// <summary>Nobody fights there with himself or his guild.</summary>
    protected static bool IsFriend(Step step, Player player, Field field) =>
        field.Holder == player.Id || player.IsAlliedWith(step.World.Players.Look(field.Holder));
}

static class Errands
{
    static readonly Dictionary<string, Errand> all = new()
    {
        [ExpeditionTasks.Gather] = new Gather(),
        [ExpeditionTasks.Hunt] = new Hunt(),
        [ExpeditionTasks.Scout] = new Scout(),
        [ExpeditionTasks.Occupy] = new Occupy(),
        [ExpeditionTasks.AttackCastle] = new AttackCastle(),
        [ExpeditionTasks.AttackResource] = new AttackArmy(),
        [ExpeditionTasks.AttackCamp] = new AttackArmy(),
        [ExpeditionTasks.Supply] = new Supply(),
        [ExpeditionTasks.Garrison] = new Garrison(),
        [ExpeditionTasks.Reinforce] = new Reinforce(),
        [ExpeditionTasks.LeadRally] = new LeadRally(),
        [ExpeditionTasks.JoinRally] = new JoinRally(),
    };

    public static Errand Of(string task) => Refuse.IfNull(all.GetValueOrDefault(task), "task");
}
