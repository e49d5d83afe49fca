namespace Ostrevalde.Game.HeroBattle;

/// <summary>Hurts once a second. Of several on one actor only the worst does.</summary>
public abstract class Wound(Skill skill, int duration, double magnitude, DamageType type) : StackingStatus(skill, duration)
{
    sealed class Pain(Wound origin) : Repeat(origin.skill, int.MaxValue)
    {
        public override string Name => origin.Name + "Damage";

        public override Effect GetEffect() => origin.DealDamage();
    }

    readonly double magnitude = magnitude;
    Repeat? repeats;

    protected override int Order => 27;

    public override void Apply(Actor actor)
    {
        base.Apply(actor);
        actor.QueueRepeat(repeats = new Pain(this));
    }

    public Damage DealDamage() => new(skill, type, stacked.Select(instance => ((Wound)instance).magnitude).Append(0).Max());

    protected override void Undo() => target!.CancelRepeat(repeats!);
}

public sealed class Burn(Skill skill, int duration, double magnitude)
    : Wound(skill, duration, magnitude, DamageType.Magical);

public sealed class Bleed(Skill skill, int duration, double magnitude)
    : Wound(skill, duration, magnitude, DamageType.Physical);
