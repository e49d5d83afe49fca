using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Town;

partial class BuildingWallWindow
{
    BuildingWallTabHub tabHub;
    BuildingWallTabHpRepair tabHpRepair;
    BuildingWallTabTrapRepair tabTrapRepair;
    BuildingBaseTabUnitDisplay tabUnitDisplay;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.LargeRight, "",
    [
        tabHub = ui.Make(new BuildingWallTabHub()).Grow(),
        tabHpRepair = ui.Make(new BuildingWallTabHpRepair()).Grow(),
        tabTrapRepair = ui.Make(new BuildingWallTabTrapRepair()).Grow(),
        tabUnitDisplay = ui.Make(new BuildingBaseTabUnitDisplay()).Grow(),
    ]);
}
