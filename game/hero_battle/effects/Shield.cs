namespace Ostrevalde.Game.HeroBattle;

/// <summary>Takes what would hurt its bearer, the oldest shield first.</summary>
public sealed class Shield(Skill skill, int duration, double magnitude) : StackingStatus(skill, duration)
{
    const string Rule = "ShieldsDamage";

    double magnitude = magnitude;

    protected override int Order => 27;

    public override void Apply(Actor actor)
    {
        base.Apply(actor);
        actor.damageRules.Add(new(Rule, 13, Absorb));
    }

    protected override void Undo() => target!.damageRules.Remove(Rule);

    Damage Absorb(Damage damage)
    {
        var left = stacked.Aggregate(damage.magnitude, (left, instance) => ((Shield)instance).InstanceBlock(left));
        Battlefield.AddRecordEntry(new Record.ShieldDamage(target!, (damage.magnitude - left).Rounded(2)));
        damage.magnitude = left;
        foreach (var instance in stacked.Cast<Shield>().Where(instance => instance.magnitude <= 0)) instance.EndNow();
        return damage;
    }

    double InstanceBlock(double damage)
    {
        if (damage <= 0) return damage;
        var taken = Math.Min(magnitude, damage);
        magnitude = (magnitude - taken).Rounded(2);
        return (damage - taken).Rounded(2);
    }

    void EndNow()
    {
        var time = Battlefield.time;
        if (time.Get(RemovalTrigger) is { } removal) time.Modify(RemovalTrigger, time.current - removal.delay);
    }
}
