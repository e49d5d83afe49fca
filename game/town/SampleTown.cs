using Ostrevalde.Game.Content;

namespace Ostrevalde.Game.Town;

/// <summary>Towns for scenes and tests: they need no server.</summary>
public static class SampleTown
{
    static readonly (string Id, int X, int Y)[] places =
    [
        .. Rules.Buildings.FirstTown,
        ("academy", 22, 27), ("trading_post", 22, 11), ("embassy", 14, 11), ("battle_hall", 14, 24), ("farm", 7, 3),
        ("logging_camp", 7, 11),
        ("quarry", 7, 24), ("mines", 7, 30), ("gold_mine", 7, 35), ("infirmary", 30, 5), ("barracks", 30, 33),
        ("farm", 14, 3),
        ("logging_camp", 22, 4), ("quarry", 14, 30), ("mines", 22, 33),
        ("gold_mine", 14, 35), ("infirmary", 35, 6), ("barracks", 35, 33), ("farm", 35, 0), ("logging_camp", 28, 0),
    ];

    public static void Build(string race, int level, int count)
    {
        UserManager.Instance.SetTutorialUser(new() { _id = "me", name = "Ann", race = race });
        ContentHandler.Instance.buildingContent.buildingGroupsDict =
            Buildings.Ids.ToDictionary(id => id, id => new BuildingContentHandler.BuildingGroup(id,
                [.. Enumerable.Range(1, Buildings.Levels).Select(step => Row(id, step))]));
        BuildingManager.Instance.TutorialSetTownState(
            [.. places.Take(count).Select(place => Place(place.Id, level, place.X, place.Y))]);
    }

    static BuildingContent Row(string id, int level) => new()
    {
        buildingId = id, buildingLevel = level, size = SizeOf(id),
        movable = id is not ("castle" or "wall" or "watchtower")
    };
    static Building Place(string id, int level, int x, int y) =>
        new() { instanceId = $"{id} {x} {y}", id = id, level = level, x = x, y = y, size = SizeOf(id) };
    static int SizeOf(string id) => id == "castle" ? 10 : 5;
}
