namespace Ostrevalde.Game.HeroBattle;

/// <summary>What a buff changes. An aura does so only near the one who cast it.</summary>
/// <param name="priority">Its place among the rules of that figure. On a skill it stands fifty places later.</param>
public sealed record BuffKind(string stat, int priority, Func<Actor, DecoratedValue> valueOf, bool isAura = false)
{
    public static readonly BuffKind
        PhysicalAttackAura = new("PhysicalAttack", 31, actor => actor.physical.attack, isAura: true),
        MagicalAttackAura = new("MagicalAttack", 32, actor => actor.magical.attack, isAura: true),
        PhysicalAttack = new("PhysicalAttack", 33, actor => actor.physical.attack),
        MagicalAttack = new("MagicalAttack", 34, actor => actor.magical.attack),
        PhysicalDefense = new("PhysicalDefense", 35, actor => actor.physical.defense),
        MagicalDefense = new("MagicalDefense", 36, actor => actor.magical.defense),
        HealthRecovery = new("HealthRecovery", 37, actor => actor.healthRecovery),
        UpRecovery = new("UpRecovery", 38, actor => actor.upRecharge),
        Strength = new("Strength", 39, actor => actor.strength),
        Dexterity = new("Dexterity", 40, actor => actor.dexterity),
        Intelligence = new("Intelligence", 41, actor => actor.intelligence),
        HealingEnergy = new("HealingEnergy", 42, actor => actor.healingEnergy),
        Reflex = new("Reflex", 43, actor => actor.reflex);

    public string Name => (isAura ? "Aura" : "Buff") + stat;
    public string DelivererName => (isAura ? "Auras" : "Buffs") + stat;
}

/// <summary>Raises a figure, or lowers it.</summary>
public sealed class Buff(Skill skill, BuffKind kind, int duration, double magnitude) : StackingStatus(skill, duration)
{
    readonly double magnitude = magnitude;

    protected override string BaseName => kind.Name;
    protected override int Order => 8;

    // Walked at each reading: who leaves an aura loses it at once, and has it back when he returns.
    bool IsInReach => !kind.isAura || skill.actor.DistanceSquared(target!) <= skill.aoe.first * skill.aoe.first;

    public override void Apply(Actor actor)
    {
        base.Apply(actor);
        kind.valueOf(actor).Rules.Add(new(kind.Name, kind.priority, ApplyBuff));
    }

    protected override void Undo() => kind.valueOf(target!).Rules.Remove(kind.Name);

    double ApplyBuff(double value) =>
        stacked.Cast<Buff>().Where(instance => instance.IsInReach)
            .Aggregate(value, (sum, instance) => (instance.magnitude + sum).Rounded(2));
}
