namespace Ostrevalde.Game.Town;

// What the windows about one building are told when they open.

public partial class BuildingBaseWindow
{
    public partial class Tab
    {
        public enum Type { None, Hub, HpRepair, TrapRepair, Info, Upgrade, UnitDisplay, StationOverview, StationDetails }
    }

    public record Data(string instanceId, Tab.Type tabType) : Window.IData;
}

public partial class BuildingWallWindow
{
    public new sealed record Data(string instanceId, BuildingBaseWindow.Tab.Type tabType)
        : BuildingBaseWindow.Data(instanceId, tabType);
}

public partial class BuildingLevelStatsWindow
{
    public sealed record Data(string buildingId) : Window.IData;
}

public partial class BuildingSpecialStatsWindow
{
    public sealed record Data(string instanceId) : Window.IData;
}
