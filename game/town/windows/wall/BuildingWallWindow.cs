using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Town;

/// <summary>The wall at a glance, and a page for each thing to be done there. Pages
/// lie over the first one and lead back to it.</summary>
public partial class BuildingWallWindow : BuildingBaseWindow
{
    const int PageChannel = 1;

    protected override void OnAdded()
    {
        base.OnAdded();
        foreach (var tab in new Tab[] { tabHub, tabHpRepair, tabTrapRepair, tabUnitDisplay, tabStationOverview,
            tabStationDetails }) tab.IsActive = false;
    }

    protected override void PrepareTab()
    {
        statsDisplayMode = StatsDisplayMode.Mini;
        (currentTab, currentTabData, var title) = currentData.tabType switch
        {
            Tab.Type.Hub => ((Tab)tabHub, (Tab.IData?)null, ""),
            Tab.Type.HpRepair => (tabHpRepair, null, "text_repair_wall"),
            Tab.Type.TrapRepair => (tabTrapRepair, null, "text_repair_traps"),
            Tab.Type.UnitDisplay => (tabUnitDisplay, new BuildingBaseTabUnitDisplay.Data(UnitType.Trap), "text_traps"),
            Tab.Type.StationOverview => (tabStationOverview, null, "text_building_wall_station_title"),
            Tab.Type.StationDetails => (tabStationDetails, null, "text_building_wall_station_title"),
            _ => throw new ArgumentException($"{currentData.tabType} is no page of this window."),
        };
        if (title != "") Title.Refresh(title);
    }

    protected override IEnumerable<StatDisplayData> PrepareStats() =>
        [new("text_level", "stat_Level", $"{summary!.currentContent?.buildingLevel ?? 0:N0}")];

    public override void ActionUnitClicked(string unitId) =>
        Windows.Open(this, Type.UnitTrain, data: new UnitTrainWindow.Data(unitId, UnitType.Trap));

    public void ActionStation() => OpenPage(Tab.Type.StationOverview);
    public void ActionStationDetails() => OpenPage(Tab.Type.StationDetails);
    public void ActionRepairWall() => OpenPage(Tab.Type.HpRepair);
    public void ActionRepairTraps() => OpenPage(Tab.Type.TrapRepair);
    public void ActionBuildTraps() => OpenPage(Tab.Type.UnitDisplay);

    public void ActionShortenHpRepair() =>
        Windows.Open(this, Type.TimeSkip, PageChannel, new TimeSkipWindow.Data(TimeSkipTarget.WallRepair));

    void OpenPage(Tab.Type page) =>
        Windows.Open(this, Type.BuildingWall, PageChannel, new Data(currentData.instanceId, page));
}
