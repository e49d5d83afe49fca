namespace Ostrevalde.Game.HeroBattle;

/// <summary>
/// One battle of heroes. It knows no clock but its own: add the actors, start it,
/// and let ticks pass, one at a time or all at once.
/// The same actors and the same seed fight the same battle.
/// </summary>
public sealed class Battlefield(int seed)
{
    public readonly Rng rng = new(seed);
    public readonly Time time = new();

    /// <summary>The living, in the order in which they were added.</summary>
    public readonly List<Actor> actors = [];
    public readonly List<Actor> dead = [];

    ActionRecord? current;

    public void AddActor(Actor actor) => actors.Add(actor);

    public List<ActionRecord> InitiateBattle() => [Write(() =>
    {
        // A passive skill may kill before its victim has entered.
        foreach (var (place, actor) in actors.ToArray().Index().Where(entry => entry.Item.isAlive))
            actor.Enter(place * TriggerOrder.NextActor);
    })];

    /// <summary>A record for each trigger, and one more when the battle is over.</summary>
    public List<ActionRecord> PerformTicks(int ticks)
    {
        var limit = (int)Math.Min((long)time.current + ticks, int.MaxValue);
        var records = new List<ActionRecord>();
        while (time.GetClosest() is { } next)
        {
            if (next.delay > limit)
            {
                time.current = limit;
                return records;
            }
            time.PopClosest();
            records.Add(Write(next.callback));
            if (CheckEndingCondition()) time.Remove(new());
        }
        return [.. records, EndBattle()];
    }

    public void AddRecordEntry(RecordEntry entry) => current?.entries.Add(entry);

    public void ReportDeath(Actor target)
    {
        AddRecordEntry(new Record.ActorDeath(target));
        actors.Remove(target);
        foreach (var passive in target.passives) passive.Suspend();
        foreach (var passive in actors.SelectMany(actor => actor.passives)) passive.SuspendSelective(target);
        time.Remove(new(target.name));
        dead.Add(target);
    }

    public bool CheckEndingCondition() => actors.All(actor => actor.side == actors[0].side);

    public ActionRecord EndBattle() => new(time.current) { entries = { new Record.BattleEnd() } };

    ActionRecord Write(Action happening)
    {
        current = new(time.current);
        happening();
        var written = current;
        current = null;
        return written;
    }
}
