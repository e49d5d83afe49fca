using Ostrevalde.Game.Troops;
using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Game.Heroes;

/// <summary>All heroes, their levels and their gear.</summary>
public sealed class HeroContentHandler : ContentPartHandler
{
    /// <summary>The experience from the level below, and the player's level that allows it.</summary>
    public sealed record LevelInfo(int level, int reqPlayerLevel, int reqExp);

    public const string OverallTableName = "heroes_statistics", RankTableName = "heroes_rank",
        SkillsTableName = "hero_skills",
        GradeTableName = "heroes_grade", PassiveSkillsTableName = "battle_skills", LevelsTableName = "heroes_level",
        GearStatsTable = "heroes_equipment";

    public HeroContent[] heroes = [];
    public LevelInfo[] levels = [];
    public Dictionary<string, GearData> gearStats = [];

    /// <summary>Ids that rows name although there is no such hero.</summary>
    public readonly List<string> missingHeroes = [];

    public override void PrepareContent()
    {
        missingHeroes.Clear();
        _ = Load<HeroContent.Grade>(OverallTableName,
            rows => heroes = [.. rows.GroupBy(row => row.hero_id).Select(CreateHero)])
            && Load<HeroContent.Rank>(RankTableName, SetRanks)
            && Load<HeroContent.Skill>(SkillsTableName,
                rows => Array.ForEach(rows, row => Find(row.hero_id)?.skills.Add(row)))
            && Load<GradeData>(GradeTableName, SetGradeCosts)
            && Load<PassiveSkillData>(PassiveSkillsTableName, SetPassiveSkills)
            && Load<LevelData>(LevelsTableName, rows =>
                levels = [.. rows.Select(row => new LevelInfo(row.hero_lvl, row.player_lvl, row.hero_needed_exp))])
            && Load<GearData>(GearStatsTable, SetGear);
    }

    HeroContent? Find(string id)
    {
        var hero = Array.Find(heroes, hero => hero.id == id);
        if (hero is null && !missingHeroes.Contains(id)) missingHeroes.Add(id);
        return hero;
    }

    static HeroContent CreateHero(IGrouping<string, HeroContent.Grade> grades)
    {
        var first = grades.First();
        return new()
        {
            id = grades.Key,
            name = grades.Key,
            race = first.race_id,
            subType = first.troops_type switch
            {
                "ranged" => UnitSubType.Archer,
                "cavalry" => UnitSubType.Cavalry,
                "siege" => UnitSubType.Siege,
                _ => UnitSubType.Infantry,
            },
            might = first.base_might,
            grades = [.. grades],
        };
    }

    void SetRanks(HeroContent.Rank[] rows)
    {
        foreach (var row in rows) Find(row.hero_id)?.ranks.Add(row);
        foreach (var hero in heroes.Where(hero => hero.ranks.Count == 0)) hero.ranks.Add(new() { hero_rank = 1 });
    }

    void SetGradeCosts(GradeData[] rows)
    {
        foreach (var costs in rows.GroupBy(row => row.hero_id))
            if (Find(costs.Key) is { } hero)
                hero.gradeCosts = [.. costs.Select(row =>
                    new HeroContent.GradeCost(row.grade, new(row.item_id, row.amount), row.time))];
    }

    void SetPassiveSkills(PassiveSkillData[] rows)
    {
        var skills = rows.Select(CreatePassiveSkill).ToArray();
        foreach (var hero in heroes)
            foreach (var rank in hero.ranks)
            {
                if (Array.Find(skills, skill => skill.id == rank.rank_battle_skill_id) is { } unlocked)
                    hero.passiveSkills.Add(unlocked);
                rank.passiveSkills = [.. hero.passiveSkills.Select(skill => skill.id)];
            }
    }

    static HeroContent.PassiveSkill CreatePassiveSkill(PassiveSkillData row) => new(row.skill_id, row.skill_id,
        row.skill_type switch
        {
            "Administrative" => HeroContent.PassiveSkillType.Administration,
            "Military" => HeroContent.PassiveSkillType.Military,
            _ => HeroContent.PassiveSkillType.Tactic,
        },
        [
            new("common", row.grade_common),
            new("uncommon", row.grade_uncommon),
            new("rare", row.grade_rare),
            new("epic", row.grade_epic),
            new("legendary", row.grade_legendary),
        ]);

    void SetGear(GearData[] rows)
    {
        gearStats = [];
        foreach (var row in rows) gearStats[row.gear_id] = row;
    }
}
