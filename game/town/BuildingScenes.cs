using Ostrevalde.Game.Content;
using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Economy;
using Page = Ostrevalde.Game.Town.BuildingBaseWindow.Tab.Type;

namespace Ostrevalde.Game.Town;

/// <summary>The windows about buildings, beside the town.</summary>
sealed class BuildingScenes : ISceneFile
{
    public void Add()
    {
        Scenes.Add("building, upgrade", () => Open("barracks 30 27", Page.Upgrade, castleNeeded: 6));
        Scenes.Add("building, upgrade, all there", () => Open("barracks 30 27", Page.Upgrade, castleNeeded: 5));
        Scenes.Add("building, at work", () => Open("castle 30 17", Page.Upgrade, castleNeeded: 5, isAtWork: true));
        Scenes.Add("construction", () => Build("academy"));
        Scenes.Add("construction, everything", () => Build(null, copies: 4));
        Scenes.Add("construction, builders at work", () => Build(null, isAtWork: true));
        Scenes.Add("building, all levels", () =>
        {
            Show(castleNeeded: 5, isAtWork: false);
            ContentHandler.Instance.buildingContent.GetBuildingContentGroup("watchtower")!.statSummary = new(
                ["wall_def"], "watchtower_functions");
            WindowController.Instance.ForceOpen(null, Window.Type.BuildingLevelStat,
                data: new BuildingLevelStatsWindow.Data("watchtower -5 -5"));
        });
        Scenes.Add("town in figures", () =>
        {
            Show(castleNeeded: 5, isAtWork: false);
            WindowController.Instance.ForceOpen(null, Window.Type.BuildingSpecialStat,
                data: new BuildingSpecialStatsWindow.Data("castle 30 17"));
        });
        Scenes.Add("building, info", () => Open("barracks 30 27", Page.Info, castleNeeded: 5));
    }

    static void Build(string? focused, bool isAtWork = false, int copies = 1)
    {
        Show(castleNeeded: 5, isAtWork, "town-human-new");
        var available = ContentHandler.Instance.buildingContent.availableBuildingIds;
        available.Clear();
        available.AddRange(copies == 1 ? ["academy", "embassy", "trading_post", "battle_hall"] : Buildings.Ids);
        foreach (var group in ContentHandler.Instance.buildingContent.buildingGroupsDict.Values)
            group.maxPotentialCount = copies;
        foreach (var id in new[] { "embassy", "battle_hall" })
            ContentHandler.Instance.buildingContent.GetBuildingContent(id, 1)!.requirements = [new("castle", 7),
                new("academy", 6)];
        WindowController.Instance.ForceOpen(null, Window.Type.Construction, data: new ConstructionWindow.Data(focused));
    }

    static void Open(string building, Page page, int castleNeeded, bool isAtWork = false)
    {
        Show(castleNeeded, isAtWork);
        WindowController.Instance.ForceOpen(null, Window.Type.BuildingGeneric,
            data: new BuildingGenericWindow.Data(building, page));
    }

    static void Show(int castleNeeded, bool isAtWork, string town = "town-human-half")
    {
        SampleBag.Fill();
        TownScenes.Open(town);
        foreach (var level in ContentHandler.Instance.buildingContent.buildingGroupsDict.Values.SelectMany(group =>
            group.levels)) Describe(level, castleNeeded);
        if (isAtWork)
            BuildingManager.Instance.TutorialConstructBuilding(new()
            {
                _id = "castle 30 17", building_type = "castle", building_lvl = 5, operation = "upgrade",
                finishTimestamp = GameTime.UtcNow.AddHours(2)
            });
    }

    static void Describe(BuildingContent level, int castleNeeded)
    {
        level.might = 20 * level.buildingLevel;
        level.baseBuildTime = 5400;
        level.cost = [new("food", 24_000), new("wood", 9_000), new("stone", 4_200), new("golden_hammer", 1)];
        level.requirements = [new("castle", castleNeeded), new("academy", 5)];
        level.extraStats = [new("troops_train_capacity", 30 * level.buildingLevel),
            new("defense_bonus", level.buildingLevel), new("wall_def", level.buildingLevel),
            new("watchtower_functions", level.buildingLevel / 2)];
    }
}
