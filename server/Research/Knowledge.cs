using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Research;

/// <summary>A technology on its way to the next level.</summary>
sealed record Study(string Id, string Technology, int Level, DateTime Start)
{
    public DateTime Finish { get; set; }

    /// <summary>Older worlds don't know.</summary>
    public IReadOnlyDictionary<string, int>? Paid { get; init; }

    /// <summary>Who has helped with it, in whatever guild that was.</summary>
    public List<string> Helpers { get; init; } = [];

    public ResearchOperationResponse ToWire() => new(Id, Technology, Level, Start, Finish);
}

/// <summary>What a player has researched, and what is on his desk.</summary>
sealed class Knowledge
{
    /// <summary>Levels by technology.</summary>
    public Dictionary<string, int> Unlocked = [];

    public Study? Study;
    public int StudiesEver;

    public long Might => Reached.Sum(level => level.Might);

    public IReadOnlyList<ResearchEffect> Effects => Rules.Research.Sum(Reached.Select(level => level.Gives));

    IEnumerable<TechnologyLevel> Reached =>
        Unlocked.Select(technology => ResearchTables.Find(technology.Key, technology.Value)!);

    public int LevelOf(string technology) => Unlocked.GetValueOrDefault(technology);

    /// <summary>The sum of a numeric effect; 0 for one that nothing has.</summary>
    // Whatever happens in the world asks for hundreds of them.
    public float Effect(string id) => ResearchTables.Giving(id).Where(Unlocked.ContainsKey)
        .Sum(technology => ResearchTables.Find(technology, LevelOf(technology))!.Gives.numVal);

    public bool HasEffect(string id) => ResearchTables.Giving(id).Any(Unlocked.ContainsKey);
}
