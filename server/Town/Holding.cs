using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Town;

/// <summary>A player's town: its buildings, its wall and the five resources in store.</summary>
sealed class Holding
{
    public const int Edge = 40;

    static readonly Dictionary<string, double> baseCapacities =
        Tables.Rows<StartParamsData>("starting_parameters").ToDictionary(row => row.resource_id, row => row.base_capacity);

    static readonly TimeSpan repairDelay = TimeSpan.FromSeconds(Tables.Rows<TimeControlData>("time_control")
        .First().time_to_repair_wall);

    static readonly TimeSpan smoke = TimeSpan.FromHours(1);

    public List<Building> Buildings = [];
    public int BuildingsEver;
    public Dictionary<string, double> Stocks = [];
    public float WallHitPoints;
    public DateTime? LastSiege, LastDefeat;

    /// <summary>The date for which stocks and wall are right.</summary>
    public DateTime At;

    public long Might => Buildings.Where(building => building.Stands).Sum(building => building.Figures.Might);

    /// <summary>The one building under construction, whatever is done to it.</summary>
    public Building? Operation => Buildings.Find(building => building.Operation is not null);

    public DateTime WallRepairStart => LastSiege + repairDelay ?? DateTime.UnixEpoch;

    public DateTime SmokeEnd => LastDefeat + smoke ?? DateTime.UnixEpoch;

    public Building? Find(string id) => Buildings.Find(building => building.Id == id);

    public int Count(string type) => Buildings.Count(building => building.Type == type);

    /// <summary>A building that is not yet finished counts as none.</summary>
    public int HighestLevel(string type) => Highest(type, building => building.Stands);

    /// <summary>For the requirements of others a building counts from its first day.</summary>
    public int LevelForRequirements(string type) => Highest(type, _ => true);

    public int AllowedCopies(string type) => BuildingFigures.AllowedCopies(type, HighestLevel(BuildingId.Castle));

    public bool IsFree(int x, int y, int size, Building? except = null) =>
        x >= 0 && y >= 0 && x <= Edge - size && y <= Edge - size
            && !Buildings.Any(other => other != except && other.Touches(x, y, size));

    public Building Add(string type, int x, int y, int rotation = 0)
    {
        var size = BuildingTables.Find(type, 1)!.Overall.building_size;
        var building = new Building
        {
            Id = $"b{++BuildingsEver}", Type = type, X = x, Y = y, Rotation = rotation,
            Size = size
        };
        Buildings.Add(building);
        return building;
    }

    public Dictionary<string, float> Statistics(Bonuses bonuses) => Rules.Buildings.Sum(
        from building in Buildings
        where building.Stands
        from statistic in building.Figures.Statistics
        select KeyValuePair.Create(statistic.Key, bonuses.Adjust(building.Type, statistic.Key, (float)statistic.Value)));

    public void AdvanceTo(DateTime now, Bonuses bonuses, long foodUpkeep)
    {
        if (now <= At) return;
        var statistics = Statistics(bonuses);
        var seconds = (float)(now - At).TotalSeconds;
        foreach (var (id, amount) in Stocks)
            Stocks[id] =
                Stockpiles.After(seconds, amount,
                    baseCapacities[id] + statistics.GetValueOrDefault(BuildingStat.CapacityPrefix + id),
                    statistics.GetValueOrDefault(BuildingStat.ProductionPrefix + id), id == "food" ? foodUpkeep : 0);
        RepairWall(now - (At > WallRepairStart ? At : WallRepairStart), statistics);
        At = now;
    }

    // The client counts its stocks in single precision on a clock of its own, so it may be a moment ahead.
    public bool Covers(string resource, long amount, Bonuses bonuses) =>
        Stocks[resource] + 1
            + Statistics(bonuses).GetValueOrDefault(BuildingStat.ProductionPrefix + resource) / 1800 >= amount;

    /// <summary>Changes buildings. A stronger wall gains the added hit points at once.</summary>
    public void Change(Bonuses bonuses, Action change)
    {
        var before = (int)WallMaximum(Statistics(bonuses));
        change();
        var after = (int)WallMaximum(Statistics(bonuses));
        if (after != before) WallHitPoints = Wall.WithNewMaximum(WallHitPoints, before, after);
    }

    public DateTime WallRepairEnd(DateTime now, Dictionary<string, float> statistics) =>
        Wall.RepairEnd(now, WallRepairStart, WallHitPoints, WallMaximum(statistics), WallRegeneration(statistics));

    public void RepairWall(TimeSpan time, Dictionary<string, float> statistics) =>
        WallHitPoints = Wall.After((float)time.TotalSeconds, WallHitPoints, WallMaximum(statistics),
            WallRegeneration(statistics));

    public static float WallMaximum(Dictionary<string, float> statistics) =>
        statistics.GetValueOrDefault(BuildingStat.WallHealth);

    static float WallRegeneration(Dictionary<string, float> statistics) =>
        statistics.GetValueOrDefault(BuildingStat.WallRepair);

    int Highest(string type, Func<Building, bool> counts) =>
        Buildings.Where(building => building.Type == type && counts(building)).Select(building => building.Level)
            .DefaultIfEmpty().Max();
}
