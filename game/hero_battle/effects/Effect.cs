namespace Ostrevalde.Game.HeroBattle;

/// <summary>Something that a skill does to its target.</summary>
public abstract class Effect(Skill skill)
{
    public readonly Skill skill = skill;

    /// <summary>Whom it sits on; nobody before it arrives.</summary>
    public Actor? target;

    public virtual string Name => GetType().Name;

    /// <summary>Only what has reached nobody yet is copied.</summary>
    public Effect Clone() => (Effect)MemberwiseClone();

    public abstract void Reach(Actor actor);

    public override string ToString() => Name;
}

public sealed class Damage(Skill skill, DamageType type, double magnitude) : Effect(skill)
{
    public readonly DamageType type = type;
    public double magnitude = magnitude;

    public override void Reach(Actor actor) => actor.ApplyDamage(this);
}

public sealed class Heal(Skill skill, double magnitude) : Effect(skill)
{
    public double magnitude = magnitude;

    public override void Reach(Actor actor) => actor.ApplyHeal(this);
}

/// <summary>Does the same once a second.</summary>
/// <param name="repeats">How many times are left.</param>
public abstract class Repeat(Skill skill, int repeats) : Effect(skill)
{
    public const int Period = Time.TicksPerSecond;

    public int repeats = repeats;

    public abstract Effect GetEffect();

    public override void Reach(Actor actor) => actor.QueueRepeat(this);
}

public sealed class Regen(Skill skill, int repeats, double magnitude) : Repeat(skill, repeats)
{
    public override Effect GetEffect() => new Heal(skill, magnitude);
}
