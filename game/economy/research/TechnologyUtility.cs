namespace Ostrevalde.Game.Economy;

/// <summary>What categories of technologies there are, and how each is laid out.</summary>
public static class TechnologyUtility
{
    static readonly Dictionary<string, TechnologyLayout> workedOut = [];
    static TechnologyContent[] known = [];

    static ResearchManager Research => ResearchManager.Instance;

    public static string[] GetCategories() =>
        [.. Research.GetAllTechContent().Select(technology => technology.category).Where(category => category != "")
            .Distinct()];

    /// <summary>As somebody has drawn it. A category with technologies that no drawing knows lays itself out.</summary>
    public static TechnologyLayout GetLayout(string category)
    {
        var technologies = Array.FindAll(Research.GetAllTechContent(), technology => technology.category == category
            && technology.level == 1);
        var layout = TechnologyLayout.Drawn(category);
        if (layout is null
            || !Array.TrueForAll(technologies,
                technology => Array.Exists(layout.nodes, node => node.id == technology.id)))
            return WorkOut(category, technologies);
        return layout with
        {
            nodes =
            Array.FindAll(layout.nodes, node => Array.Exists(technologies, technology => technology.id == node.id))
        };
    }

    // It takes a moment, so it is done again only for new tables.
    static TechnologyLayout WorkOut(string category, TechnologyContent[] technologies)
    {
        if (known != Research.GetAllTechContent()) workedOut.Clear();
        known = Research.GetAllTechContent();
        if (!workedOut.TryGetValue(category, out var layout))
            workedOut[category] = layout = new AutomaticLayout(technologies).Create(category);
        return layout;
    }
}
