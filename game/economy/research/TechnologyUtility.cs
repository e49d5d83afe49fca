namespace Ostrevalde.Game.Economy;

/// <summary>What categories of technologies there are, and how each is laid out.</summary>
public static class TechnologyUtility
{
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
            return new AutomaticLayout(technologies).Create(category);
        return layout with
        {
            nodes =
            Array.FindAll(layout.nodes, node => Array.Exists(technologies, technology => technology.id == node.id))
        };
    }
}
