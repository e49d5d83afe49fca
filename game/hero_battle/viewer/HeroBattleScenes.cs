using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Heroes;

namespace Ostrevalde.Game.HeroBattle.Vis;

/// <summary>Battles of heroes in the moments that matter.</summary>
sealed class HeroBattleScenes : ISceneFile
{
    static readonly (string Hero, float X, float Y, Action<Skill> Does)[] heroes =
    [
        ("hero_dwarf_1", 380, 110, skill => skill.DealsShield(700, 240)),
        ("hero_orc_1", 360, 410, skill => skill.DealsBleed(600, 54)),
        ("hero_human_1", 150, 80, skill => skill.DealsFreeze(500)), ("hero_human_2", 240, 250, skill => skill.DealsDamage()),
        ("hero_elf_2", 150, 430, skill => skill.DealsStun(500)),
        ("hero_undead_2", 620, 110, skill => skill.DealsBleed(600, 40)),
        ("hero_orc_2", 640, 410, skill => skill.DealsShield(700, 240)),
        ("hero_undead_1", 850, 80, skill => skill.DealsBurn(600, 86)),
        ("hero_dwarf_2", 760, 250, skill => skill.DealsBurn(600, 60)),
        ("hero_elf_1", 850, 430, skill => skill.DealsDamage()),
    ];

    public void Add()
    {
        Scenes.Add("hero-battle", () => BattleVis.Open(TenHeroes).GoTo(0));
        Scenes.AddSheet("hero-battle-fight", () => Play(BattleVis.Open(TenHeroes), 300));
        Scenes.AddSheet("hero-battle-end", () => Play(BattleVis.Open(TenHeroes), 2600));
        Scenes.AddSheet("hero-battle-details", () => Play(BattleVis.Open(TenHeroes, hasDetails: true), 500));
    }

    static void Play(BattleVis battle, int tick)
    {
        battle.GoTo(tick);
        battle.SimPlaying = true;
    }

    /// <summary>Ten of all peoples, who know every trick between them.</summary>
    static Battlefield TenHeroes()
    {
        var battlefield = new Battlefield(3);
        foreach (var (place, (hero, x, y, does)) in heroes.Index())
        {
            var isFar = x is < 300 or > 700;
            var actor = Test.CreateActor(battlefield, place < 5 ? "own" : "others", x, y, actor =>
            {
                actor.hero = hero;
                actor.maxHealth.Value = 1200;
                actor.lifeLeech.Value = 0;
                actor.physical.attack.Value = 90;
                actor.speedAttack.Value = 1;
                actor.attack.range = isFar ? 700 : 60;
            });
            var skill = new Skill(actor, hero) { cooldown = 900, range = 900, damage = 200 };
            skill.channel.Value = 60 + place * 13;
            skill.rest.Value = 150;
            if (place is 0 or 6)
            {
                skill.targetsWho = HeroContent.TargetWho.Self;
                skill.targetsHow = HeroContent.TargetHow.Self;
            }
            does(skill);
            actor.skills.Add(skill);
            battlefield.AddActor(actor);
        }
        return battlefield;
    }
}
