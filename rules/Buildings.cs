namespace Ostrevalde.Rules;

public static class Buildings
{
    /// <summary>With these every town begins, at the places where the tutorial builds them.</summary>
    public static readonly (string Id, int X, int Y)[] FirstTown =
    [
        ("castle", 30, 17), ("wall", -5, 17), ("watchtower", -5, -5), ("vault", 35, 12), ("farm", 0, 3),
        ("gold_mine", 0, 35), ("logging_camp", 0, 11),
        ("mines", 0, 29), ("quarry", 0, 23), ("infirmary", 30, 12), ("barracks", 30, 27),
    ];

    /// <param name="highestLevel">The player's best building of a type; 0 without one.</param>
    public static bool RequirementsMet(IEnumerable<KeyValuePair<string, int>> requirements,
        Func<string, int> highestLevel) =>
        requirements.All(needed => highestLevel(needed.Key) >= needed.Value);

    public static int BuildSeconds(int baseSeconds, Bonuses bonuses) =>
        Numbers.Truncate(bonuses.ConstructionTime * baseSeconds);

    /// <summary>How many copies the castle allows. Below the first step the full number counts.</summary>
    public static int AllowedCopies(IEnumerable<(int Copies, int CastleLevel)> steps, int castleLevel,
        int atHighestCastle) =>
        steps.Where(step => step.CastleLevel <= castleLevel).Select(step => step.Copies).LastOrDefault(atHighestCastle);

    public static Dictionary<string, float> Sum(IEnumerable<KeyValuePair<string, float>> statistics)
    {
        var sums = new Dictionary<string, float>();
        foreach (var (name, value) in statistics) sums[name] = sums.GetValueOrDefault(name) + value;
        return sums;
    }
}
