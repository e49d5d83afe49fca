using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Town;

static class BuildingFigures
{
    static readonly Dictionary<(string, int), BuildingOverallData> overall =
        Tables.Rows<BuildingOverallData>("buildings_overall").ToDictionary(row => (row.building_type, row.building_lvl));

    /// <summary>The castle levels at which the allowed number of a type changes. Types without steps stand once.</summary>
    static readonly ILookup<string, (int Copies, int CastleLevel)> copies = (
        from castle in BuildingTables.Levels
        where castle.Type == BuildingId.Castle
        from statistic in castle.Statistics
        where statistic.Key.StartsWith("max_buildings_")
        select (Type: statistic.Key["max_buildings_".Length..], Step: ((int)statistic.Value, castle.Level)))
        .ToLookup(step => step.Type, step => step.Step);

    extension(BuildingLevel level)
    {
        public BuildingOverallData Overall => overall[(level.Type, level.Level)];

        public KeyValuePair<string, long>[] Price => level.Cost.ToPay();
    }

    public static int AllowedCopies(string type, int castleLevel) =>
        Rules.Buildings.AllowedCopies(copies[type], castleLevel, copies[type].LastOrDefault((1, 1)).Item1);
}
