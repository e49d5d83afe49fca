using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Research;

/// <summary>What a player has researched.</summary>
sealed class Knowledge
{
    static readonly Dictionary<(string, int), TechnologyLevel> levels = ResearchTables.Levels.ToDictionary(level => (level.Id, level.Level));

    /// <summary>Levels by technology.</summary>
    public Dictionary<string, int> Unlocked = [];

    public long Might => Reached.Sum(level => level.Might);

    IEnumerable<TechnologyLevel> Reached => Unlocked.Select(technology => levels[(technology.Key, technology.Value)]);

    /// <summary>The sum of a numeric effect; 0 for one that nothing has.</summary>
    public float Effect(string id) => Reached.Where(level => level.Effect == id && level.Value is double).Sum(level => (float)(double)level.Value);
}
