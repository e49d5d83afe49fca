/*
 * Sets up battlefields for trying the rules. CreateBattlefield makes its fighters by hand through
 * CreateActor, whose modifier can change figures and add a skill, while CreateScenario1 takes
 * heroes from the content and goes through ActorFactory. Both return a battle that has not begun:
 * call InitiateBattle first, then PerformTicks.
 */
using Ostrevalde.Game.Content;
using Ostrevalde.Game.Heroes;
using static Ostrevalde.Game.Heroes.HeroContent;

namespace Ostrevalde.Game.HeroBattle;

/// <summary>Battles to try the rules on.</summary>
public static class Test
{
    /// <summary>
    /// Shared by all battlefields and never reset, so names stay unique, but a second battlefield
    /// has other names than the first.
    /// </summary>
    static int counter = 1;

    /// <summary>Four fighters made by hand, one with a shield and one with a storm of everything bad.</summary>
    public static Battlefield CreateBattlefield(int seed)
    {
        var battlefield = new Battlefield(seed);
        // The order of adding is the order in which actors enter, and it settles ties between
        // targets.
        battlefield.AddActor(CreateActor(battlefield, "side1", 100, 250, MakeShieldBearer));
        battlefield.AddActor(CreateActor(battlefield, "side1", 75, 250));
        battlefield.AddActor(CreateActor(battlefield, "side2", 900, 250));
        battlefield.AddActor(CreateActor(battlefield, "side2", 900, 400, MakeCaster));
        return battlefield;
    }

    public static Actor CreateActor(Battlefield battlefield, string side, float posX, float posY,
        Action<Actor>? modifier = null)
    {
        var actor = new Actor(battlefield, $"actor{counter++}", side) { positionX = posX, positionY = posY, lvl = 1 };
        actor.maxHealth.Value = actor.health.Value = 200;
        actor.lifeLeech.Value = 10;
        actor.physical.attack.Value = actor.physical.defense.Value = actor.physical.criticalChance.Value = 20;
        actor.physical.criticalDamage.Value = 50;
        actor.speedMovement.Value = 100;
        actor.speedAttack.Value = 2;
        actor.reflex.Value = actor.dodge.Value = 10;
        actor.attack.range = 50;
        // Runs last, so whatever it sets replaces the defaults above.
        modifier?.Invoke(actor);
        return actor;
    }

    /// <summary>Five mages meet five archers.</summary>
    public static Battlefield CreateScenario1()
    {
        // The seed is fixed, so each run fights the same battle as long as content and rules stay
        // the same.
        var battlefield = new Battlefield(0);
        AddFive("hero_human_1", "mage", 0, "heroes");
        AddFive("hero_human_2", "archer", 900, "monsters");
        return battlefield;

        void AddFive(string hero, string name, float x, string side)
        {
            // Looked up once and shared by the five; an unknown hero throws before anyone is
            // added.
            var content = GetHeroContent(hero) ?? throw new InvalidOperationException($"No hero {hero}");
            for (var i = 0; i < 5; i++)
            {
                // The five stand in a column at y 50, 150, 250, 350 and 450. The name prefix must
                // differ between the two calls, or names would repeat.
                var actor = new ActorFactory.ActorParams(content, 30, 6, "common", x, i * 100 + 50, $"{name}_{i}", side);
                battlefield.AddActor(ActorFactory.Create(battlefield, actor));
            }
        }
    }

    /// <summary>
    /// Gives null when no hero has the id, which the caller must handle.
    /// </summary>
    public static HeroContent? GetHeroContent(string id) =>
        Array.Find(ContentHandler.Instance.heroContent.heroes, hero => hero.id == id);

    static void MakeShieldBearer(Actor actor)
    {
        actor.physical.defense.Value = 100;
        var skill = new Skill(actor, "shieeeeld") { cooldown = 1000, range = 500 };
        // A new skill aims at the closest enemy, so both settings must change. The area stays at
        // its default, Single, and only the caster gets the shield.
        skill.targetsWho = TargetWho.Self;
        skill.targetsHow = TargetHow.Self;
        skill.channel.Value = 50;
        skill.rest.Value = 100;
        // Lasts 400 ticks and takes 200 damage; with a cooldown of 1000 it cannot be kept up
        // without a gap.
        skill.DealsShield(400, 200);
        actor.skills.Add(skill);
    }

    static void MakeCaster(Actor actor)
    {
        actor.physical.attack.Value = 1;
        actor.attack.range = 400;
        actor.attack.rest.Value = 300;
        // Aims at the closest enemy within 500 and hits all enemies within 500 of that one. The
        // side1 actors start 25 apart, so both are caught if neither has moved far, but at over
        // 800 away they are out of reach at first.
        var skill = new Skill(actor, "rawr") { cooldown = 1000, range = 500, aoe = new(AreaStyle.Circle, 500) };
        skill.channel.Value = 300;
        skill.rest.Value = 350;
        skill.DealsStun(500);
        skill.DealsBurn(500, 5);
        skill.DealsFreeze(500);
        skill.DealsBleed(500, 5);
        actor.skills.Add(skill);
    }
}
