namespace Ostrevalde.Rules;

public static class Buildings
{
    /// <summary>With these every town begins, at the places where the tutorial builds them.</summary>
    public static readonly (string Id, int X, int Y)[] FirstTown =
    [
        (BuildingId.Castle, 30, 17), (BuildingId.Wall, -5, 17), (BuildingId.Watchtower, -5, -5),
        (BuildingId.Vault, 35, 12), (BuildingId.Farm, 0, 3), (BuildingId.GoldMine, 0, 35),
        (BuildingId.LoggingCamp, 0, 11), (BuildingId.Mines, 0, 29), (BuildingId.Quarry, 0, 23),
        (BuildingId.Infirmary, 30, 12), (BuildingId.Barracks, 30, 27),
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
