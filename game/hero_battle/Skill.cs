using static Ostrevalde.Game.Heroes.HeroContent;

namespace Ostrevalde.Game.HeroBattle;

public enum AreaStyle { Single, Circle, Cone, Rect, All }

public enum DamageType { Physical, Magical }

/// <summary>Where a skill hits.</summary>
/// <param name="first">Radius of a circle, reach of a cone, length of a rectangle.</param>
/// <param name="second">Opening angle of a cone in radians, width of a rectangle.</param>
public readonly record struct Area(AreaStyle style, double first = 0, double second = 0);

/// <summary>Something that an actor can do. All times are ticks, all chances percent.</summary>
public class Skill(Actor actor, string name)
{
    public readonly Actor actor = actor;
    public readonly string name = name;
    public Area aoe;

    /// <summary>From the decision until the skill lands, and until the actor's next action.</summary>
    public readonly DecoratedValue channel = new(), rest = new();
    public bool isReady = true;
    public double cooldown, damage, range;
    public DamageType damageType;

    /// <summary>Whether an effect takes hold, on a target of a higher level and on any other.</summary>
    public double chanceOnHigher = 100, chance = 100;
    public TargetWho targetsWho = TargetWho.Enemies;
    public TargetHow targetsHow = TargetHow.Closest;

    /// <summary>The last main target is kept while it stays in range.</summary>
    public bool locksOn;
    public Actor? lastTarget;

    public readonly Decorators<bool> usableRules = new(), paymentRules = new();
    public readonly Decorators<List<Effect>> effectRules = new();
    public readonly Decorators<Damage> damageRules = new();
    public readonly Decorators<(Actor target, List<Effect> effects)> modifierRules = new();

    public bool IsUsable() => usableRules.Apply(isReady);

    public bool PayResource()
    {
        if (cooldown > 0)
        {
            isReady = false;
            var expired = TimeTriggerSignature.CooldownExpired;
            var order = actor.order + TriggerOrder.Cooldown;
            actor.battlefield.time.Add(new(actor.name, name, expired, (int)cooldown, order, () => isReady = true));
        }
        return paymentRules.Apply(true);
    }

    public Actor? GetMainTarget(List<Actor> actors)
    {
        var inRange = Targets.Of(this, actors).Where(IsInRange);
        var chosen = targetsHow switch
        {
            TargetHow.Closest => Targets.Closest(actor, inRange),
            TargetHow.Weakest => Targets.Weakest(inRange),
            TargetHow.Self => actor,
            _ => throw new ArgumentOutOfRangeException(nameof(targetsHow), targetsHow, null),
        };
        if (locksOn && lastTarget is { isAlive: true } && IsInRange(lastTarget)) chosen = lastTarget;
        lastTarget = chosen ?? lastTarget;
        return chosen;
    }

    public List<Actor> GetTargets(Actor mainTarget, List<Actor> actors) => Targets.Find(this, mainTarget, actors);

    /// <summary>Made once for each use. Every target gets copies.</summary>
    public List<Effect> GetEffects() => effectRules.Apply([]);

    public Damage GetDamageEffect() =>
        damageRules.Apply(new(this, damageType, (damage + actor[damageType].attack.Value).Rounded(2)));

    /// <summary>Those effects that take hold on a target.</summary>
    public List<Effect> ApplyEffectModifiers(Actor target, List<Effect> effects)
    {
        effects = modifierRules.Apply((target, effects)).effects;
        var odds = actor.lvl >= target.lvl ? chance : chanceOnHigher;
        effects.RemoveAll(_ => !actor.battlefield.rng.Succeeds(odds));
        return effects;
    }

    public override string ToString() => name;

    bool IsInRange(Actor target) => actor.DistanceSquared(target) <= range * range;
}

/// <summary>What every actor can do at any time.</summary>
public sealed class Attack : Skill
{
    public Attack(Actor actor) : base(actor, "Attack")
    {
        locksOn = true;
        channel.Value = 50;
        rest.Value = 100;
        this.DealsDamage();
        CombatRules.AttachTo(this);
    }
}

/// <summary>A skill that costs all ultimate points.</summary>
public sealed class Ultimate : Skill
{
    public Ultimate(Actor actor, string name) : base(actor, name) => CombatRules.AttachTo(this);

    public double GetUpCost() => actor.maxUp.Value;
}
