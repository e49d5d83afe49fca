using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Town;

/// <summary>Tells about a building, improves it, shows how its work goes on, and lets the barracks train.</summary>
public partial class BuildingGenericWindow : BuildingBaseWindow
{
    protected override void OnAdded()
    {
        base.OnAdded();
        foreach (var tab in new Tab[] { tabInfo, tabUpgradeRequirements, tabUpgradeProgress, tabUnitDisplay })
            tab.IsActive = false;
        // One after the other may have opened from here to mend what was missing.
        CloseButton.Pressed = ButtonCloseAll;
        BackButton.Pressed = ButtonClose;
    }

    public override void Refresh()
    {
        base.Refresh();
        BackButton.IsActive = Windows.IsOpenAgain(this);
    }

    protected override void PrepareTab()
    {
        showUpgradeStats = currentData.tabType == Tab.Type.Upgrade;
        (currentTab, currentTabData) = currentData.tabType switch
        {
            Tab.Type.Info => (tabInfo, new BuildingGenericTabInfo.Data(baseBuilding.buildingId)),
            Tab.Type.Upgrade when summary!.operation is not null =>
                (tabUpgradeProgress, new BuildingGenericTabUpgradeProgress.Data(summary.operation)),
            Tab.Type.Upgrade when summary!.targetContent is not null =>
                (tabUpgradeRequirements,
                    new BuildingGenericTabUpgradeRequirements.Data(summary.targetContent, currentData.instanceId)),
            Tab.Type.Upgrade => (null, null),
            Tab.Type.UnitDisplay => ((Tab)tabUnitDisplay, (Tab.IData)new BuildingBaseTabUnitDisplay.Data(UnitType.Troop)),
            _ => throw new ArgumentException($"{currentData.tabType} is no page of this window."),
        };
        if (currentTab == tabUnitDisplay) statsDisplayMode = StatsDisplayMode.None;
    }

    public override void ActionUnitClicked(string unitId) =>
        Windows.Open(this, Type.UnitTrain, data: new UnitTrainWindow.Data(unitId, UnitType.Troop));

    /// <summary>All levels of this building.</summary>
    public virtual void ButtonShowInfo() =>
        Windows.Open(this, Type.BuildingLevelStat, data: new BuildingLevelStatsWindow.Data(currentData.instanceId));

    public void ActionUpgrade(bool useHard)
    {
        var id = currentData.instanceId;
        if (useHard)
            CommonActions.AttemptCurrencySpend(this,
                new(GameConstants.HardCurrencyId, Town.GetUpgradeBuildingHardCost(id)), () =>
                    Town.UpgradeBuilding(id, useHard: true));
        else if (Town.GetOperation() is { } running)
            Windows.ForceOpen(this, Type.OperationBusy, data: new OperationBusyWindow.Data(running));
        else Town.UpgradeBuilding(id, useHard: false);
    }
}
