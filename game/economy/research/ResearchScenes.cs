using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Economy;

/// <summary>The academy.</summary>
sealed class ResearchScenes : ISceneFile
{
    public void Add()
    {
        foreach (var category in new[] { "construction", "drill", "wall_strength", "scouting" })
            Scenes.Add($"research, {category}", () => OpenTree("rsrch_" + category));
        Scenes.Add("research, nobody studies", () => OpenTree("rsrch_construction", isStudying: false));
        Scenes.Add("technology", () => OpenDetails("rsrch_wood"));
        Scenes.Add("technology, studied", () => OpenDetails("rsrch_stone"));
        Scenes.Add("technology, mastered", () => OpenDetails("rsrch_food"));
        Scenes.Add("technology, locked", () => OpenDetails("rsrch_gold"));
    }

    static void Prepare(bool isStudying = true)
    {
        SampleResearch.Describe();
        SampleBag.Fill();
        TownScenes.Open();
        SampleResearch.Know(("construction", 5), ("food", 5), ("wood", 2), ("gathering", 1), ("drill", 3),
            ("inf_atk", 2), ("wall_strength", 1), ("ainf_tier_1", 5), ("scouting", 2), ("hunt_1", 5));
        if (isStudying)
            ResearchManager.Instance.TutorialStartResearch(
                new("s1", "rsrch_stone", 1, GameTime.UtcNow.AddMinutes(-50), GameTime.UtcNow.AddMinutes(72)));
    }

    static void OpenTree(string technology, bool isStudying = true)
    {
        Prepare(isStudying);
        WindowController.Instance.ForceOpen(null, Window.Type.TechnologyTree,
            data: new TechnologyTreeWindow.Data(technology));
    }

    static void OpenDetails(string technology)
    {
        Prepare();
        WindowController.Instance.ForceOpen(null, Window.Type.TechnologyDetails,
            data: new TechnologyDetailsWindow.Data(technology));
    }
}
