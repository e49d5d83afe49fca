namespace Ostrevalde.Game.HeroBattle;

/// <summary>All that one trigger did.</summary>
public sealed record ActionRecord(int tick)
{
    public readonly List<RecordEntry> entries = [];
}

public abstract record RecordEntry;

/// <summary>What can be told of a battle. Actors, skills and statuses are the
/// living ones; numbers are those of the moment.</summary>
public static class Record
{
    /// <param name="channel">Ticks until the skill lands.</param>
    /// <param name="recover">Ticks until the actor's next action, here and below.</param>
    public sealed record SkillChannel(Actor actor, Skill skill, Actor target, int channel, int recover) : RecordEntry;

    public sealed record SkillUse(Actor actor, Skill skill, Actor mainTarget, IReadOnlyList<Actor> targets) : RecordEntry;

    /// <param name="health">What is left.</param>
    public sealed record Damage(Actor actor, double magnitude, double health) : RecordEntry;

    /// <param name="damage">What the shields took.</param>
    public sealed record ShieldDamage(Actor actor, double damage) : RecordEntry;

    /// <param name="magnitude">What was given, also when there was less to heal.</param>
    public sealed record Heal(Actor actor, double magnitude, double health) : RecordEntry;

    public sealed record UpGain(Actor actor, double magnitude, double up) : RecordEntry;

    public sealed record StatusStart(Actor actor, Status status) : RecordEntry;

    public sealed record StatusEnd(Actor actor, Status status) : RecordEntry;

    public sealed record RepeatStart(Actor actor, Repeat repeat) : RecordEntry;

    public sealed record RepeatEnd(Actor actor, Repeat repeat) : RecordEntry;

    public sealed record CritTrigger : RecordEntry;

    public sealed record DodgeTrigger(Actor actor) : RecordEntry;

    public sealed record ReflexTrigger(Actor actor) : RecordEntry;

    public sealed record Movement(Actor actor, int recover) : RecordEntry;

    public sealed record Idle(Actor actor, int recover) : RecordEntry;

    public sealed record ActorDeath(Actor actor) : RecordEntry;

    public sealed record BattleEnd : RecordEntry;
}
