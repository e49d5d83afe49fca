using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Town;

partial class BuildingWallWindow
{
    BuildingWallTabHub tabHub;
    BuildingWallTabHpRepair tabHpRepair;
    BuildingWallTabTrapRepair tabTrapRepair;
    BuildingBaseTabUnitDisplay tabUnitDisplay;
    BuildingWallTabStationOverview tabStationOverview;
    BuildingWallTabStationDetails tabStationDetails;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.LargeRight, "",
    [
        tabHub = ui.Make(new BuildingWallTabHub()).Grow(),
        tabHpRepair = ui.Make(new BuildingWallTabHpRepair()).Grow(),
        tabTrapRepair = ui.Make(new BuildingWallTabTrapRepair()).Grow(),
        tabUnitDisplay = ui.Make(new BuildingBaseTabUnitDisplay()).Grow(),
        tabStationOverview = ui.Make(new BuildingWallTabStationOverview()).Grow(),
        tabStationDetails = ui.Make(new BuildingWallTabStationDetails()).Grow(),
    ]);
}
