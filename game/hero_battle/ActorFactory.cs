/*
 * Builds an Actor from a hero's content at a given level, rank and grade. Create finds the
 * matching grade and rank rows, writes the starting figures and attributes, and then lets AddSkill
 * append the skills that the rank lists. Level counts as steps above the first, so a hero of level
 * 1 has the base columns alone. The actor is returned without having joined the battlefield; the
 * caller must add him.
 */
using Ostrevalde.Game.Heroes;

namespace Ostrevalde.Game.HeroBattle;

/// <summary>Makes a fighter of a hero. Content is counted in single precision and only then rounded.</summary>
public static partial class ActorFactory
{
    /// <summary>
    /// The name must be unique within a battle, because Battlefield.ReportDeath drops a dead
    /// actor's triggers by it.
    /// </summary>
    public sealed record ActorParams(
        HeroContent content, int lvl, int rank, string grade, float posX, float posY, string name, string side);

    public static Actor Create(Battlefield battlefield, ActorParams hero)
    {
        // Grade and rank must exist in the content, as First throws when no row matches.
        var grade = hero.content.grades.First(row => row.hero_grade == hero.grade);
        var rank = hero.content.ranks.First(row => row.hero_rank == hero.rank);
        var actor = new Actor(battlefield, hero.name, hero.side)
        {
            hero = hero.content.id,
            lvl = hero.lvl,
            positionX = hero.posX,
            positionY = hero.posY,
        };
        SetFigures(actor, grade, rank);
        SetAttributes(actor, grade, rank, hero.lvl - 1);
        var skills = rank.rank_hero_skill_id.Select(id => hero.content.skills.First(row => row.skill_number == id));
        // The highest number goes first, so the lowest-numbered active or ultimate skill ends up
        // last in actor.skills, which matters because a later usable skill is preferred.
        foreach (var row in skills.OrderByDescending(row => row.skill_number)) AddSkill(actor, row, hero.lvl - 1);
        return actor;
    }

    static void SetFigures(Actor actor, HeroContent.Grade grade, HeroContent.Rank rank)
    {
        // The assignment hands on base_hp itself, not a value read back through the rules of
        // health, so both start equal.
        actor.maxHealth.Value = actor.health.Value = grade.base_hp;
        actor.healthRecovery.Value = Sum(grade.base_recovery, rank.rank_base_recovery);
        actor.lifeLeech.Value = Sum(grade.base_life_leech, rank.rank_base_life_leech);
        actor.maxUp.Value = grade.max_up;
        actor.upRecharge.Value = Sum(grade.base_recharge, rank.rank_base_recharge);
        actor.upPerHit.Value = grade.up_damage_made;
        actor.upForDamage.Value = grade.up_damage_taken;
        actor.upPerKill.Value = grade.up_killed;
        Set(actor.physical, grade.base_atk, grade.base_def, grade.base_pcritical, grade.pcritical_dmg);
        Set(actor.magical, grade.base_matk, grade.base_mdef, grade.base_mcritical, grade.mcritical_dmg);
        actor.speedAttack.Value = grade.base_attack_speed;
        actor.speedMovement.Value = grade.speed;
        actor.dodge.Value = Sum(grade.base_dodge, rank.rank_base_dodge);
        actor.accuracy.Value = Sum(grade.base_accuracy, rank.rank_base_accuracy);
        actor.attack.range = grade.base_range;
        // Any word but "INT" makes the plain attack physical.
        actor.attack.damageType = grade.dmg_type == "INT" ? DamageType.Magical : DamageType.Physical;
    }

    static void SetAttributes(Actor actor, HeroContent.Grade grade, HeroContent.Rank rank, int steps)
    {
        // With base 10, growth 1.5 and 29 steps the grade gives 53.5; a rank base of 5 makes it
        // 58.5.
        actor.strength.Value = Sum(rank.rank_base_str, grade.base_str + grade.grade_str_growth * steps);
        actor.dexterity.Value = Sum(rank.rank_base_dex, grade.base_dex + grade.grade_dex_growth * steps);
        actor.intelligence.Value = Sum(rank.rank_base_int, grade.base_int + grade.grade_int_growth * steps);
    }

    /// <summary>
    /// These figures come from the grade alone and are widened as they are, without the rounding
    /// that Sum applies.
    /// </summary>
    static void Set(Actor.Prowess prowess, float attack, float defense, float criticalChance, float criticalDamage)
    {
        prowess.attack.Value = attack;
        prowess.defense.Value = defense;
        prowess.criticalChance.Value = criticalChance;
        prowess.criticalDamage.Value = criticalDamage;
    }

    /// <summary>
    /// Rounding after widening removes the noise of single precision: 0.1 + 0.2 is stored as 0.3.
    /// </summary>
    static double Sum(float one, float other) => ((double)(one + other)).Rounded(2);
}
