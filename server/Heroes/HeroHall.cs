using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Heroes;

sealed class Hero
{
    public required string Id, Kind;
    public int Level = 1, Rank = 1;
    public float Experience;
    public string Grade = "common";
    public bool[] Gear = new bool[6];

    public object ToWire(bool leads) => new
    {
        _id = Id,
        hero_id = Kind,
        lvl = Level,
        exp = Experience,
        rank = Rank,
        grade = Grade,
        gear = Gear,
        owned = true,
        leader = leads,
        status = "free",
        operation = new { rankUpgrade = 0, gradeUpgrade = 0 },
    };
}

/// <summary>A player's heroes. One of them leads, and his skills serve the whole town.</summary>
sealed class HeroHall
{
    static readonly ILookup<string, HeroRankData> ranks = Tables.Rows<HeroRankData>("heroes_rank").ToLookup(row => row.hero_id);
    static readonly ILookup<string, HeroStatisticsData> statistics = Tables.Rows<HeroStatisticsData>("heroes_statistics").ToLookup(row => row.hero_id);
    static readonly Dictionary<string, int> gear = Tables.Rows<GearData>("heroes_equipment").ToDictionary(row => row.gear_id, row => row.hero_eq_might);
    static readonly Dictionary<string, PassiveSkillData> skills = Tables.Rows<PassiveSkillData>("battle_skills").ToDictionary(row => row.skill_id);

    public List<Hero> Heroes = [];
    public string Leader = "";

    public string Avatar => Heroes.Find(hero => hero.Id == Leader)?.Kind ?? "";

    public long Might => (long)Heroes.Sum(MightOf);

    /// <summary>Percent that the leader adds to something; 0 when he knows nothing about it.</summary>
    public float LeaderPerk(string skill)
    {
        var leader = Heroes.Find(hero => hero.Id == Leader);
        var knows = leader != null && ranks[leader.Kind].Any(row => row.hero_rank <= leader.Rank && row.rank_battle_skill_id == skill);
        return knows ? ValueAt(skills[skill], leader!.Grade) : 0;
    }

    static float MightOf(Hero hero)
    {
        var rank = ranks[hero.Kind].First(row => row.hero_rank == hero.Rank);
        var growth = statistics[hero.Kind].First(row => row.hero_grade == hero.Grade).grade_might_growth;
        var worn = hero.Gear.Select((isWorn, slot) => isWorn ? gear[$"gear_{HeroTables.GearSlots[slot]}_{hero.Rank}"] : 0).Sum();
        return Rules.Heroes.Might(statistics[hero.Kind].First().base_might, growth, hero.Level, rank.rank_base_might, worn);
    }

    static float ValueAt(PassiveSkillData skill, string grade) => grade switch
    {
        "common" => skill.grade_common,
        "uncommon" => skill.grade_uncommon,
        "rare" => skill.grade_rare,
        "epic" => skill.grade_epic,
        _ => skill.grade_legendary,
    };
}
