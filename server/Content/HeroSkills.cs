using Ostrevalde.Rules.Tables;
using static System.Math;

namespace Ostrevalde.Server.Content;

/// <summary>What heroes do in their battles: the first skill comes with the race, the others with the role.</summary>
static class HeroSkills
{
    public const int PerHero = 4;

    static readonly string[] types = ["Active", "Active", "Passive", "Ultimate"];

    public static IEnumerable<HeroSkillData> Of(HeroTables.Hero hero, int range) =>
        new[] { OfRace(hero.Race) }.Concat(OfRole(hero.Role)).Select((skill, index) => Growing(skill) with
        {
            hero_id = hero.Id,
            skill_number = index + 1,
            type = types[index],
            range = range,
            casting = 0.5f,
            rest_time = 1,
            cooldown = types[index] == "Passive" ? 0 : 12,
        });

    static HeroSkillData OfRace(string race) => race switch
    {
        "human" => Self("Hold the Line") with { increases_def = 20, effect_duration = 6 },
        "elf" => Strike("Thorn Shot") with { dmg = 40, effect_bleeding = true, bleed_dmg_per_tick = 8, effect_duration = 4 },
        "orc" => Strike("Headbutt") with { dmg = 50, effect_stun = true, effect_duration = 1.5f },
        "dwarf" => Strike("Forge Spark") with { mdmg = 40, effect_burn = true, mdmg_per_tick = 8, effect_duration = 4 },
        "undead" => Strike("Grave Chill") with { mdmg = 45, effect_freeze = true, effect_duration = 1.5f },
        _ => throw new ArgumentOutOfRangeException(nameof(race), race, "No skill for this race"),
    };

    static HeroSkillData[] OfRole(string role) => role switch
    {
        "guardian" =>
        [
            Circle("Ground Slam", 80) with { dmg = 45 },
            Self("Old Scars") with { increases_mdef = 15 },
            Self("Unbroken") with { absorbs_dmg = 400, effect_duration = 8 },
        ],
        "fighter" =>
        [
            Strike("Wide Swing") with { target = "aoe_cone", aoe = [120, 2], dmg = 55 },
            Self("Hot Blood") with { increases_atk = 8 },
            Strike("Last Charge") with { dmg = 220 },
        ],
        "archer" =>
        [
            Circle("Arrow Rain", 90) with { dmg = 50 },
            Self("Steady Hand") with { increases_dex = 6 },
            Strike("Thousand Feathers") with { target = "all", dmg = 90 },
        ],
        "mage" =>
        [
            Circle("Starfall", 100) with { mdmg = 60 },
            Self("Clear Mind") with { increases_int = 6 },
            Circle("Falling Moon", 150) with { mdmg = 160 },
        ],
        "healer" =>
        [
            Circle("Mending Mist", 120) with { target_who = "allies", target_how = "weakest", restores_hp = 120 },
            Self("Calm") with { increases_recovery = 2 },
            Strike("Second Dawn") with { target = "all", target_who = "allies", restores_hp = 200 },
        ],
        _ => throw new ArgumentOutOfRangeException(nameof(role), role, "No skills for this role"),
    };

    static HeroSkillData Strike(string name) =>
        new() { skill_name = name, target = "single", target_who = "enemies", target_how = "closest" };

    static HeroSkillData Circle(string name, int radius) => Strike(name) with { target = "aoe_circle", aoe = [radius] };

    static HeroSkillData Self(string name) => Strike(name) with { target_who = "self", target_how = "self" };

    /// <summary>Each level adds a twentieth of the first value.</summary>
    static HeroSkillData Growing(HeroSkillData skill) => skill with
    {
        dmg_growth = Twentieth(skill.dmg),
        mdmg_growth = Twentieth(skill.mdmg),
        restores_hp_growth = skill.restores_hp is { } healed ? Max(healed / 20, 1) : null,
        mdmg_per_tick_growth = Twentieth(skill.mdmg_per_tick),
        bleed_dmg_per_tick_growth = Twentieth(skill.bleed_dmg_per_tick),
        absorbs_dmg_growth = Twentieth(skill.absorbs_dmg),
        increases_dex_growth = Twentieth(skill.increases_dex),
        increases_int_growth = Twentieth(skill.increases_int),
        increases_atk_growth = Twentieth(skill.increases_atk),
        increases_def_growth = Twentieth(skill.increases_def),
        increases_mdef_growth = Twentieth(skill.increases_mdef),
        increases_recovery_growth = Twentieth(skill.increases_recovery),
    };

    static float? Twentieth(float? value) => value / 20;
}
