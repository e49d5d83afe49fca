namespace Ostrevalde.Game.HeroBattle;

/// <summary>Something that will happen. Its order decides among those of one tick.</summary>
/// <param name="id">The actor it belongs to.</param>
/// <param name="delay">From now when it is added; in the queue the tick at which it happens.</param>
public readonly record struct TimeTrigger(string id, string primary, string secondary, int delay, int order,
    Action callback);

/// <summary>Finds triggers. An empty part fits any.</summary>
public readonly record struct TimeTriggerSignature(string id = "", string primary = "", string secondary = "")
{
    public const string Perform = "performAction", Channel = "useSkillChannel", Repeat = "applyRepeat",
        CooldownExpired = "cooldownExpired", Removal = "removal";

    public bool Fits(TimeTrigger trigger) =>
        Fits(id, trigger.id) && Fits(primary, trigger.primary) && Fits(secondary, trigger.secondary);

    static bool Fits(string wanted, string name) => string.IsNullOrEmpty(wanted) || wanted == name;
}

/// <summary>In this order an actor's triggers of one tick happen. The actors follow one another by thousands.</summary>
public static class TriggerOrder
{
    public const int Cooldown = 0, Removal = 200, Repeat = 400, Channel = 600, Perform = 800, NextActor = 1000;
}

/// <summary>The clock of one battle, and all that is to happen. A second has a hundred ticks.</summary>
public sealed class Time
{
    public const int TicksPerSecond = 100;

    readonly List<TimeTrigger> queue = [];

    public int current;

    public void Add(TimeTrigger trigger) => queue.Add(trigger with { delay = current + trigger.delay });

    public void Modify(TimeTriggerSignature signature, int offset)
    {
        foreach (ref var trigger in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(queue))
            if (signature.Fits(trigger)) trigger = trigger with { delay = trigger.delay + offset };
    }

    public void Remove(TimeTriggerSignature signature) => queue.RemoveAll(signature.Fits);

    public TimeTrigger? Get(TimeTriggerSignature signature) => At(queue.FindIndex(signature.Fits));

    public TimeTrigger? GetClosest() => At(FindClosest());

    public TimeTrigger? PopClosest()
    {
        var index = FindClosest();
        var closest = At(index);
        if (closest is null) return null;
        current = closest.Value.delay;
        queue.RemoveAt(index);
        return closest;
    }

    TimeTrigger? At(int index) => index < 0 ? null : queue[index];

    // Of two that are equal in all, the later one comes first.
    int FindClosest()
    {
        var best = queue.Count - 1;
        for (var i = best - 1; i >= 0; i--)
            if ((queue[i].delay, queue[i].order).CompareTo((queue[best].delay, queue[best].order)) < 0) best = i;
        return best;
    }
}
