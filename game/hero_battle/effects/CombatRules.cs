namespace Ostrevalde.Game.HeroBattle;

/// <summary>The rules that every fight follows. Each has its place: what one leaves, the next one sees.</summary>
static class CombatRules
{
    /// <summary>What three attributes add to the other figures.</summary>
    static void AttachAttributes(Actor actor)
    {
        Adds("Strength", 1, actor.strength, (actor.maxHealth, 15), (actor.physical.attack, 0.8),
            (actor.physical.defense, 0.15));
        Adds("Dexterity", 2, actor.dexterity,
            (actor.physical.defense, 0.08), (actor.physical.criticalChance, 0.15),
            (actor.magical.defense, 0.1), (actor.speedAttack, 0.01));
        Adds("Intelligence", 3, actor.intelligence,
            (actor.magical.attack, 1.28), (actor.magical.defense, 0.12), (actor.magical.criticalChance, 0.11));

        static void Adds(string name, int priority, DecoratedValue attribute,
            params (DecoratedValue figure, double multiplier)[] figures)
        {
            foreach (var (figure, multiplier) in figures)
                figure.Rules.Add(
                    new($"{name}Modifier", priority, value => (attribute.Value * multiplier + value).Rounded(2)));
        }
    }

    public static void AttachTo(Actor actor)
    {
        AttachAttributes(actor);
        actor.health.Rules.Add(HealthScaling(actor));
        actor.damageRules.Add(new("Reflex", 11, damage => Reflex(actor, damage)));
        actor.damageRules.Add(new("Defense", 12, damage => Defense(actor, damage)));
        actor.damageRules.Add(new("Lifesteal", 14, Lifesteal));
        actor.damageRules.Add(new("UltimatePointsOnDamaged", 15, damage => UltimatePointsOnDamaged(actor, damage)));
        actor.damageRules.Add(new("UltimatePointsOnHit", 16, UltimatePointsOnHit));
    }

    public static void AttachTo(Attack attack)
    {
        attack.channel.Rules.Add(new("AttackSpeed", 5, ticks => (ticks / attack.actor.speedAttack.Value).Rounded(0)));
        attack.rest.Rules.Add(new("AttackSpeed", 5, ticks => (ticks / attack.actor.speedAttack.Value).Rounded(0)));
        attack.damageRules.Add(new("Crit", 6, Crit));
        attack.modifierRules.Add(new("Dodge", 7, blow => Dodge(attack.actor, blow.target, blow.effects)));
    }

    public static void AttachTo(Ultimate ultimate)
    {
        var up = ultimate.actor.up;
        ultimate.paymentRules.Add(new("UltimatePointCost", 9, isPaid =>
        {
            up.Value = (up.Value - ultimate.GetUpCost()).Rounded(2);
            return isPaid;
        }));
        ultimate.usableRules.Add(
            new("UltimatePointRequirement", 10, isUsable => isUsable && up.Value >= ultimate.GetUpCost()));
    }

    /// <summary>For skills that heal: who is good at it heals more.</summary>
    public static void AddHealingEnergy(Skill skill) => skill.modifierRules.Add(new("HealingEnergy", 8, blow =>
    {
        foreach (var heal in blow.effects.OfType<Heal>())
            heal.magnitude = ((skill.actor.healingEnergy.Value + 100) * heal.magnitude / 100).Rounded(2);
        return blow;
    }));

    // The first look finds an actor unharmed. Later his health keeps its share when the maximum moves.
    static Decorator<double> HealthScaling(Actor actor)
    {
        double? previous = null;
        return new("HealthScaling", 4, health =>
        {
            var maximum = actor.maxHealth.Value;
            if (previous is { } before && Math.Abs(maximum - before) < 0.01) return health;
            var scaled = previous is { } last ? (maximum * health / last).Rounded(2) : maximum;
            previous = maximum;
            actor.health.Value = scaled;
            return scaled;
        });
    }

    static Damage Reflex(Actor actor, Damage damage)
    {
        if (!actor.battlefield.rng.Succeeds(actor.reflex.Value)) return damage;
        damage.magnitude = 0;
        actor.battlefield.AddRecordEntry(new Record.ReflexTrigger(actor));
        return damage;
    }

    static Damage Defense(Actor actor, Damage damage)
    {
        damage.magnitude = (damage.magnitude * 100 / (Math.Max(0, actor[damage.type].defense.Value) + 100)).Rounded(2);
        return damage;
    }

    static Damage Lifesteal(Damage damage)
    {
        var attacker = damage.skill.actor;
        var healed = damage.skill is Attack ? (damage.magnitude * attacker.lifeLeech.Value / 100).Rounded(2) : 0;
        if (healed > 0) attacker.ApplyHeal(new(damage.skill, healed));
        return damage;
    }

    static Damage UltimatePointsOnDamaged(Actor actor, Damage damage)
    {
        var points = (actor.maxUp.Value * (damage.magnitude * actor.upForDamage.Value) / (actor.maxHealth.Value * 100))
            .Rounded(2);
        if (points > 0) actor.GainUltimatePoints(points);
        return damage;
    }

    static Damage UltimatePointsOnHit(Damage damage)
    {
        var attacker = damage.skill.actor;
        if (damage.skill is Attack && attacker.upPerHit.Value > 0) attacker.GainUltimatePoints(attacker.upPerHit.Value);
        return damage;
    }

    static Damage Crit(Damage damage)
    {
        var attacker = damage.skill.actor;
        var prowess = attacker[damage.type];
        if (!attacker.battlefield.rng.Succeeds(prowess.criticalChance.Value)) return damage;
        attacker.battlefield.AddRecordEntry(new Record.CritTrigger());
        damage.magnitude = ((prowess.criticalDamage.Value + 100) * damage.magnitude / 100).Rounded(2);
        return damage;
    }

    static (Actor, List<Effect>) Dodge(Actor attacker, Actor target, List<Effect> effects)
    {
        if (attacker.battlefield.rng.Succeeds((target.dodge.Value - attacker.accuracy.Value).Rounded(2)))
        {
            if (effects.OfType<Damage>().FirstOrDefault() is { } damage) damage.magnitude = 0;
            attacker.battlefield.AddRecordEntry(new Record.DodgeTrigger(target));
        }
        return (target, effects);
    }
}
