using Ostrevalde.Game.Content;

namespace Ostrevalde.Game.Economy;

/// <summary>Technologies for scenes and tests: they need no server.</summary>
public static class SampleResearch
{
    const int Levels = 5;

    static readonly string[] categories = ["economy", "military", "defence", "exploration"];

    /// <summary>What there is to learn. Goes before the bag, which tells the managers about it.</summary>
    public static void Describe()
    {
        var content = ContentHandler.Instance.researchContent;
        content.technologies = [.. categories.SelectMany(category =>
            TechnologyLayout.Drawn(category)!.nodes.SelectMany(node => Describe(category, node)))];
        foreach (var technology in content.technologies) content.maxTechLevels[technology.id] = Levels;
        _ = ResearchManager.Instance;
    }

    static IEnumerable<TechnologyContent> Describe(string category, TechnologyLayout.Node node) =>
        Enumerable.Range(1, Levels).Select(level => new TechnologyContent
        {
            id = node.id, category = category, level = level, academyLevelReq = (int)node.x + level,
            baseResearchDuration = 1800 * level, mightBonus = 7 * level,
            cost = [new("food", 1500 * level), new("wood", 1500 * level), new("stone", 500 * level),
                new("ore", 1000 * level), new("gold", 2000 * level)],
            techRequirements = [.. Before(category, node).Select(id => new TechnologyContent.TechRequirement(id, 1))],
            effect = node.id.Contains("_tier_")
                ? new(node.id.Replace("rsrch_", "").Replace("_tier_", "_t") + "_unlock", 0,
                    node.id.Replace("rsrch_", "").Replace("_tier_", "_t") + "_unlock")
                : new("food_production", 5 * level),
        });

    /// <summary>The neighbour at the left, or the next one above or below him.</summary>
    static IEnumerable<string> Before(string category, TechnologyLayout.Node node) => TechnologyLayout.Drawn(category)!.nodes
        .Where(other => other.x == node.x - 1).OrderBy(other => Math.Abs(other.y - node.y)).Take(1)
        .Select(other => other.id);

    public static void Know(params (string Id, int Level)[] technologies) =>
        ResearchManager.Instance.TutorialSetState(
            technologies.Select(known => new UnlockedTech("rsrch_" + known.Id, known.Level)));
}
