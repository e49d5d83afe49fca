using Ostrevalde.Game.Town;
using Page = Ostrevalde.Game.Town.BuildingBaseWindow.Tab.Type;

namespace Ostrevalde.Game.Economy;

/// <summary>Knows where a player finds what he lacks. One step back leads to where he came from.</summary>
public static class RequirementFixer
{
    static readonly string[] specialResourceItems = ["golden_hammer", "war_tome"];

    /// <summary>Each fix opens its window anew, also when the same one is open below.</summary>
    static int fixChannelCounter = 1;

    static WindowController Windows => WindowController.Instance;
    static BuildingManager Town => BuildingManager.Instance;

    public static void FixResource(Window? origin, string resourceId, long targetAmount)
    {
        if (specialResourceItems.Contains(resourceId))
            Windows.Open(origin, Window.Type.Inventory,
                data: new InventoryWindow.Data(InventoryWindow.Category.Premium, ItemCategory.Special, resourceId));
        else Windows.Open(origin, Window.Type.MissingResource,
            data: new MissingResourceWindow.Data(resourceId, targetAmount));
    }

    public static void FixBuilding(Window? origin, string buildingId)
    {
        if (Windows.IsBusy) return;
        if (Town.GetBuildings(buildingId).MaxBy(building => building.level) is { } highest)
        {
            Windows.ForceOpen(origin, Window.Type.BuildingGeneric, fixChannelCounter++,
                new BuildingGenericWindow.Data(highest.instanceId, Page.Upgrade));
            return;
        }
        Windows.ForceOpen(origin, Window.Type.TownMap);
        Windows.ForceOpen(origin, Window.Type.Construction, data: new ConstructionWindow.Data(buildingId));
    }

    public static void FixResearch(Window? origin, string technologyId)
    {
        if (Windows.IsBusy) return;
        if (!Windows.IsOpen(Window.Type.TechnologyDetails))
            Windows.ForceOpen(origin, Window.Type.TechnologyTree, data: new TechnologyTreeWindow.Data(technologyId));
        Windows.ForceOpen(origin, Window.Type.TechnologyDetails, fixChannelCounter++,
            new TechnologyDetailsWindow.Data(technologyId));
    }
}
