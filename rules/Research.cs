namespace Ostrevalde.Rules;

/// <summary>What a level of a technology gives: so much of something, or
/// something that is only switched on or named.</summary>
public sealed record ResearchEffect(string id, float numVal, string? strVal = null);

public static class Research
{
    /// <summary>Several technologies may raise the same: numbers add up, of texts the last one counts.</summary>
    public static IReadOnlyList<ResearchEffect> Sum(IEnumerable<ResearchEffect> effects) =>
        [.. effects.GroupBy(effect => effect.id).Select(same => same.Aggregate((sum, next) =>
            sum.strVal is null ? sum with { numVal = sum.numVal + next.numVal } : sum with { strVal = next.strVal }))];

    /// <param name="levelOf">The player's level of another technology; 0 for one he lacks.</param>
    public static bool CanStart(int academyLevel, int neededAcademy, IEnumerable<KeyValuePair<string, int>> needed,
        Func<string, int> levelOf) =>
        academyLevel >= neededAcademy && needed.All(technology => levelOf(technology.Key) >= technology.Value);

    /// <summary>Multiplies the time that a technology takes.</summary>
    public static float Time(Bonuses bonuses) =>
        100 / (100 + bonuses.Buildings(BuildingStat.ResearchSpeed) + bonuses.Leader(HeroSkill.ResearchSpeed));

    public static int Seconds(int inTable, float time) => Numbers.Truncate(MathF.Ceiling(inTable * time));
}
