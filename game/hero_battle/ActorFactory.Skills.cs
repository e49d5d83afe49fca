/*
 * Turns one row of hero content into a skill on an actor. AddSkill picks the skill's class and its
 * area from words in the row, works out a single Growth from the hero's level, and hands both to
 * the steps that fill in times, damage, effects and buffs. A finished skill goes to actor.passives
 * if it is passive and to actor.skills otherwise. Empty columns mostly count as zero, so a row
 * needs to fill only the columns it uses.
 */
using Ostrevalde.Game.Heroes;
using static Ostrevalde.Game.Heroes.HeroContent;

namespace Ostrevalde.Game.HeroBattle;

partial class ActorFactory
{
    /// <summary>A row whose words say nothing that heroes can do is left out.</summary>
    static void AddSkill(Actor actor, HeroContent.Skill row, int steps)
    {
        // Nothing has reached the actor's lists yet, so returning here leaves no half-made skill
        // behind. AreaOf is asked only when the type is known.
        if (CreateSkill(actor, row) is not { } skill || AreaOf(row) is not { } area) return;
        // The first two skills grow from the start, each further one twenty levels later.
        var growth = new Growth(Math.Max(0, steps - 20 * Math.Max(row.skill_number - 2, 0)));
        // Must be set before AddBuffs, which reads the area's style to choose between a plain
        // attack buff and an aura.
        skill.aoe = area;
        skill.targetsWho = row.target_who_e;
        // For a skill on oneself the row's target_how_e is ignored, and GetMainTarget then returns
        // the caster without comparing candidates.
        skill.targetsHow = row.target_who_e == TargetWho.Self ? TargetHow.Self : row.target_how_e;
        skill.range = row.range;
        SetTimes(skill, row);
        SetDamage(skill, row, growth);
        AddEffects(skill, row, growth, DurationOf(skill, row));
        AddBuffs(skill, row, growth, DurationOf(skill, row));
        if (skill is Passive passive) actor.passives.Add(passive);
        else actor.skills.Add(skill);
    }

    /// <summary>
    /// The words must match exactly, case included; for any other word the null makes AddSkill drop
    /// the row.
    /// </summary>
    static Skill? CreateSkill(Actor actor, HeroContent.Skill row) => row.type switch
    {
        "Active" => new Skill(actor, row.skill_name),
        "Passive" => new Passive(actor, row.skill_name),
        "Ultimate" => new Ultimate(actor, row.skill_name),
        _ => null,
    };

    /// <summary>
    /// A circle needs one number in row.aoe, a cone or rectangle two; the other words never read
    /// it. The cone's angle is passed on unconverted, so content must give it in radians.
    /// </summary>
    static Area? AreaOf(HeroContent.Skill row) => row.target switch
    {
        "single" => new(AreaStyle.Single),
        "all" => new(AreaStyle.All),
        "aoe_circle" => new(AreaStyle.Circle, row.aoe[0]),
        "aoe_cone" => new(AreaStyle.Cone, row.aoe[0], row.aoe[1]),
        "aoe_rectangle" => new(AreaStyle.Rect, row.aoe[0], row.aoe[1]),
        _ => null,
    };

    static void SetTimes(Skill skill, HeroContent.Skill row)
    {
        // Channel and rest are decorated, so rules may still change them on reading; cooldown is a
        // plain number.
        skill.channel.Value = Ticks(row.casting);
        skill.rest.Value = Ticks(row.rest_time);
        // A missing cooldown becomes 0, for which PayResource books no trigger and leaves the
        // skill ready.
        skill.cooldown = Ticks(row.cooldown ?? 0);

        // Gives whole ticks, with exact halves going to the even neighbour: 2.5 becomes 2 and 3.5
        // becomes 4.
        static double Ticks(float seconds) => ((double)(seconds * Time.TicksPerSecond)).Rounded(0);
    }

    static void SetDamage(Skill skill, HeroContent.Skill row, Growth growth)
    {
        // Magical only if mdmg stands alone. When a row fills both columns, dmg wins and mdmg is
        // not read.
        skill.damageType = row.dmg is null && row.mdmg is not null ? DamageType.Magical : DamageType.Physical;
        skill.damage = (row.dmg is null ? growth.Of(row.mdmg, row.mdmg_growth) : growth.Of(row.dmg, row.dmg_growth))
            .Rounded(2);
        // A missing chance becomes 100, which Rng.Succeeds grants without drawing a number, so
        // such a skill does not shift later draws.
        skill.chanceOnHigher = row.effect_chance_higher_lvl ?? 100;
        skill.chance = row.effect_chance_lower_lvl ?? 100;
        // Asks whether a column is filled, not whether it is above zero: with dmg 0 the skill
        // still strikes, since GetDamageEffect adds the actor's attack to the skill's own damage.
        if (row.dmg is not null || row.mdmg is not null) skill.DealsDamage();
    }

    // What a passive skill does lasts for the whole battle.
    static int DurationOf(Skill skill, HeroContent.Skill row) =>
        skill is Passive ? int.MaxValue : (int)((row.skill_duration ?? row.effect_duration ?? 0) * Time.TicksPerSecond);

    static void AddEffects(Skill skill, HeroContent.Skill row, Growth growth, int duration)
    {
        if (row.restores_hp is not null)
        {
            skill.DealsHeal(growth.Of(row.restores_hp, row.restores_hp_growth));
            CombatRules.AddHealingEnergy(skill);
        }
        // Regeneration is counted in effect_ticks, one if missing, and takes no duration.
        if (row.hp_per_tick is not null)
            skill.DealsRegen(row.effect_ticks ?? 1, growth.Of(row.hp_per_tick, row.hp_per_tick_growth));
        if (row.effect_burn == true) skill.DealsBurn(duration, growth.Of(row.mdmg_per_tick, row.mdmg_per_tick_growth));
        if (row.effect_bleeding == true)
            skill.DealsBleed(duration, growth.Of(row.bleed_dmg_per_tick, row.bleed_dmg_per_tick_growth));
        // A base that is missing or zero gives no shield, whatever its growth. A row that fills
        // both absorb columns gets two shields.
        if (row.absorbs_dmg > 0) skill.DealsShield(duration, growth.Of(row.absorbs_dmg, row.absorbs_dmg_growth));
        if (row.absorbs_mdmg > 0) skill.DealsShield(duration, growth.Of(row.absorbs_mdmg, row.absorbs_mdmg_growth));
        if (row.effect_stun == true) skill.DealsStun(duration);
        if (row.effect_freeze == true) skill.DealsFreeze(duration);
    }

    static void AddBuffs(Skill skill, HeroContent.Skill row, Growth growth, int duration)
    {
        // Only the two attack buffs have an aura kind here; the others keep their kind in a circle
        // too.
        var isAura = skill.aoe.style == AreaStyle.Circle;
        Add(BuffKind.Strength, row.increases_str, row.increases_str_growth);
        Add(BuffKind.Dexterity, row.increases_dex, row.increases_dex_growth);
        Add(BuffKind.Intelligence, row.increases_int, row.increases_int_growth);
        Add(isAura ? BuffKind.PhysicalAttackAura : BuffKind.PhysicalAttack, row.increases_atk, row.increases_atk_growth);
        Add(isAura ? BuffKind.MagicalAttackAura : BuffKind.MagicalAttack, row.increases_matk, row.increases_matk_growth);
        Add(BuffKind.PhysicalDefense, row.increases_def, row.increases_def_growth);
        Add(BuffKind.MagicalDefense, row.increases_mdef, row.increases_mdef_growth);
        Add(BuffKind.HealthRecovery, row.increases_recovery, row.increases_recovery_growth);
        Add(BuffKind.UpRecovery, row.increases_recharge, row.increases_recharge_growth);
        Add(BuffKind.HealingEnergy, row.increases_healing_energy, row.increases_healing_energy_growth);
        Add(BuffKind.Reflex, row.increases_reflex, row.increases_reflex_growth);
        if (row.effect_exposed == true)
            skill.Buffs(BuffKind.PhysicalDefense, duration,
                -growth.Of(row.effect_exposed_def, row.effect_exposed_def_growth));
        // A penalty is a buff with a negated amount: 20 with 1 per step comes to -29 after 9
        // steps.
        if (row.effect_confused == true)
            skill.Buffs(BuffKind.MagicalDefense, duration,
                -growth.Of(row.effect_confused_mdef, row.effect_confused_mdef_growth));

        void Add(BuffKind kind, float? value, float? perStep)
        {
            // A missing value fails the comparison as zero does, so growth alone never brings a
            // buff.
            if (value > 0) skill.Buffs(kind, duration, growth.Of(value, perStep));
        }
    }

    /// <summary>What a column is worth after some steps.</summary>
    readonly record struct Growth(int Steps)
    {
        /// <summary>
        /// Skill 3 of a level 30 hero has 29 - 20 = 9 steps, so 10 with 1.5 per step gives 23.5.
        /// </summary>
        public double Of(float? value, float? perStep) => (value ?? 0) + (perStep ?? 0) * Steps;

        public double Of(int? value, int? perStep) => (value ?? 0) + (perStep ?? 0) * Steps;
    }
}
