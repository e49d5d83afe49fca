using System.Text.Json;

namespace Ostrevalde.Client;

/// <summary>Reads rows whose columns are ids. A column that is missing reads as nothing.</summary>
public static class RowExtensions
{
    public static string GetText(this JsonElement row, string column) =>
        row.TryGetProperty(column, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : "";

    /// <summary>The number without its fraction, 0 for anything else.</summary>
    public static int GetWhole(this JsonElement row, string column) =>
        row.TryGetProperty(column, out var value) && value.ValueKind == JsonValueKind.Number ? (int)value.GetDouble() : 0;

    public static IEnumerable<JsonProperty> GetColumnsExcept(this JsonElement row, string[] names) =>
        row.EnumerateObject().Where(column => !names.Contains(column.Name));
}
