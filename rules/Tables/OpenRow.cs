using System.Text.Json.Serialization;

namespace Ostrevalde.Rules.Tables;

/// <summary>
/// A row with a column for each id that it has something to say about: an item, a building, a technology, a statistic.
/// All rows here carry the names of their columns as they stand on the wire.
/// </summary>
public abstract record OpenRow
{
    [JsonExtensionData]
    public Dictionary<string, object> columns = [];
}
