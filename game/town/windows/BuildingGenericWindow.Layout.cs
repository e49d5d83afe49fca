using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Town;

partial class BuildingGenericWindow
{
    BuildingGenericTabInfo tabInfo;
    BuildingGenericTabUpgradeRequirements tabUpgradeRequirements;
    BuildingGenericTabUpgradeProgress tabUpgradeProgress;
    BuildingBaseTabUnitDisplay tabUnitDisplay;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.LargeRight, "",
    [
        tabInfo = ui.Make(new BuildingGenericTabInfo()).Grow(),
        tabUpgradeRequirements = ui.Make(new BuildingGenericTabUpgradeRequirements()).Grow(),
        tabUpgradeProgress = ui.Make(new BuildingGenericTabUpgradeProgress()).Grow(),
        tabUnitDisplay = ui.Make(new BuildingBaseTabUnitDisplay()).Grow(),
    ]);
}
