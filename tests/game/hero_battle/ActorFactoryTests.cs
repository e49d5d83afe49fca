using Ostrevalde.Game.HeroBattle;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Tests.Content;
using Record = Ostrevalde.Game.HeroBattle.Record;

namespace Ostrevalde.Game.Tests.HeroBattle;

public class ActorFactoryTests : ContentTest
{
    static readonly HeroContent.Skill blow = new()
    {
        skill_number = 1, skill_name = "blow", type = "Active", target = "single", target_who = "enemies",
        target_how = "closest", casting = 0.575f, rest_time = 0.125f, cooldown = 2, dmg = 10, dmg_growth = 0.5f,
    };

    static Actor Create(int level, params HeroContent.Skill[] skills)
    {
        var content = new HeroContent
        {
            grades =
            [
                new() { hero_grade = "common", dmg_type = "INT", base_hp = 500, base_atk = 5, base_str = 10,
                    grade_str_growth = 0.1f, base_range = 60 },
            ],
            ranks = [new() { hero_rank = 2, rank_base_str = 1, rank_hero_skill_id = [1, 3, 2] }],
            skills = [.. skills],
        };
        return ActorFactory.Create(new(0), new(content, level, 2, "common", 3, 4, "name", "side"));
    }

    [Fact]
    public void A_hero_fights_with_the_figures_of_his_level_grade_and_rank()
    {
        var actor = Create(30, blow, blow with { skill_number = 2, skill_name = "second" },
            blow with { skill_number = 3, skill_name = "third" });
        Assert.Equal((13.9, 708.5, 708.5), (actor.strength.Value, actor.maxHealth.Value, actor.health.Value));
        Assert.Equal((DamageType.Magical, 60), (actor.attack.damageType, actor.attack.range));
        Assert.Equal(["Attack 0", "third 14.5", "second 24.5", "blow 24.5"],
            actor.skills.Select(skill => $"{skill} {skill.damage}"));
        var first = actor.skills[3];
        Assert.Equal((58, 12, 200), (first.channel.Value, first.rest.Value, first.cooldown));
    }

    [Fact]
    public void Passive_skills_last_and_unknown_ones_are_left_out()
    {
        var tough = blow with
        {
            skill_number = 2,
            type = "Passive",
            target_who = "self",
            dmg = null,
            increases_def = 4,
            increases_def_growth = 1
        };
        var actor = Create(5, blow with { type = "Song" }, tough, blow with { skill_number = 3, target = "moon" });
        actor.battlefield.AddActor(actor);
        actor.battlefield.InitiateBattle();
        Assert.Single(actor.skills);
        Assert.Equal(9.71, actor.physical.defense.Value, 2);
    }

    [Fact]
    public void Mages_meet_archers_until_one_side_is_left()
    {
        Refresh();
        var field = Test.CreateScenario1();
        field.InitiateBattle();
        Assert.IsType<Record.BattleEnd>(field.PerformTicks(100_000)[^1].entries.Single());
        Assert.Equal(10, field.actors.Count + field.dead.Count);
        Assert.Single(field.actors.Select(actor => actor.side).Distinct());
    }
}
