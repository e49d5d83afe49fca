using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Rules;

public static class Heroes
{
    /// <summary>From the plainest to the rarest.</summary>
    public static readonly string[] Grades = ["common", "uncommon", "rare", "epic", "legendary"];

    /// <summary>Places where a hero wears something. All of them filled, he may rise in rank.</summary>
    public const int GearSlots = 6;

    /// <param name="growth">What each level above the first adds.</param>
    public static float Might(float ofKind, float growth, int level, float ofRank, float ofGear) =>
        ofKind + growth * (level - 1) + ofRank + ofGear;

    /// <summary>The step after the grade that a hero has; none after the last one.</summary>
    /// <param name="grade">None while he is not there yet: the first step calls him.</param>
    public static T? NextGrade<T>(IEnumerable<T> steps, Func<T, string> gradeOf, string? grade) =>
        grade is null ? steps.FirstOrDefault() : steps.SkipWhile(step => gradeOf(step) != grade).Skip(1).FirstOrDefault();

    /// <summary>Heroes don't outgrow their player. What they learn beyond that
    /// fills the level up to its last point.</summary>
    public static (int Level, float Experience) Learn(int level, float experience, int playerLevel,
        IReadOnlyDictionary<int, LevelData> levels)
    {
        while (levels.TryGetValue(level + 1, out var next) && next.player_lvl <= playerLevel
            && experience >= next.hero_needed_exp)
        {
            experience -= next.hero_needed_exp;
            level++;
        }
        return (level,
            Math.Min(experience, levels.TryGetValue(level + 1, out var missed) ? missed.hero_needed_exp - 1 : 0));
    }
}
