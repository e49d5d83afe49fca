namespace Ostrevalde.Game.Town;

/// <summary>One level of a building type.</summary>
public sealed class BuildingContent
{
    public sealed record Requirement(string buildingId, int level);

    /// <summary>A named number that the building gives. Research and the leader
    /// change <c>val</c>, always from <c>baseVal</c>.</summary>
    public sealed class ExtraStat(string name, float value)
    {
        public readonly string name = name;
        public readonly float baseVal = value;
        public float val = value;
    }

    /// <summary>The statistics that a type's window lists.</summary>
    public sealed record StatSummary(string[] normalStats, string? specialStat);

    public string buildingId = "";
    public int buildingLevel, baseBuildTime, destroyTime, might;
    public bool buildable = true, movable = true, demolishable = true;
    public int size = 1;
    public ItemStack[] cost = [];
    public string[] affectedResourceIds = [];
    public Requirement[] requirements = [];
    public ExtraStat[] extraStats = [];

    public float GetExtraStat(string statName) => GetExtraStatHolder(statName)?.val ?? 0;
    public float GetBaseExtraStat(string statName) => GetExtraStatHolder(statName)?.baseVal ?? 0;
    public ExtraStat? GetExtraStatHolder(string statName) => Array.Find(extraStats, stat => stat.name == statName);

    public override string ToString() =>
        $"buildingId: {buildingId}, buildingLevel: {buildingLevel}, baseBuildTime: {baseBuildTime}, "
        + $"destroyTime: {destroyTime}, might: {might}, size: {size}, "
        + $"cost: {string.Join(" ", cost)}, requirements: {string.Join(" ", requirements)}";
}
