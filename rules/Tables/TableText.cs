using System.Collections;
using System.Reflection;
using System.Text.Json;

namespace Ostrevalde.Rules.Tables;

/// <summary>
/// Tables as the server sends them: JSON with the rows under "data". A
/// serializer would do the same, but it first prepares itself
/// for each of the sixty kinds of rows, which takes ten times as long as writing or reading them once.
/// </summary>
public static class TableText
{
    static readonly Dictionary<Type, Func<JsonElement, object?>> readers = new()
    {
        [typeof(string)] = value => value.GetString(),
        [typeof(int)] = value => value.GetInt32(),
        [typeof(float)] = value => value.GetSingle(),
        [typeof(double)] = value => value.GetDouble(),
        [typeof(bool)] = value => value.GetBoolean(),
        [typeof(string[])] = value => value.EnumerateArray().Select(item => item.GetString()).ToArray(),
        [typeof(int[])] = value => value.EnumerateArray().Select(item => item.GetInt32()).ToArray(),
    };

    public static byte[] Write(object[] rows)
    {
        using var text = new MemoryStream();
        using var json = new Utf8JsonWriter(text);
        json.WriteStartObject();
        json.WriteStartArray("data");
        foreach (var row in rows) WriteRow(json, row);
        json.WriteEndArray();
        json.WriteEndObject();
        json.Flush();
        return text.ToArray();
    }

    /// <summary>Fills records by the names of their fields, or gives the rows as they are. Unknown
    /// columns are skipped, a value of another type throws.</summary>
    public static T[] Read<T>(string text) where T : new()
    {
        var rows = JsonElement.Parse(text).GetProperty("data").EnumerateArray();
        if (typeof(T) == typeof(JsonElement)) return (T[])(object)rows.ToArray();
        var fields = typeof(T).GetFields().ToDictionary(field => field.Name);
        return [.. rows.Select(row => (T)ReadRow(new T(), row, fields))];
    }

    static void WriteRow(Utf8JsonWriter json, object row)
    {
        json.WriteStartObject();
        foreach (var (column, value) in row.GetType().GetFields().SelectMany(field => Columns(field, row)))
        {
            json.WritePropertyName(column);
            WriteValue(json, value);
        }
        json.WriteEndObject();
    }

    static IEnumerable<KeyValuePair<string, object>> Columns(FieldInfo field, object row) => field.GetValue(row) switch
    {
        null => [],
        Dictionary<string, object> open => open,
        var value => [new(field.Name, value)],
    };

    static void WriteValue(Utf8JsonWriter json, object value)
    {
        switch (value)
        {
            case string text: json.WriteStringValue(text); break;
            case int number: json.WriteNumberValue(number); break;
            case float number: json.WriteNumberValue(number); break;
            case double number: json.WriteNumberValue(number); break;
            case bool flag: json.WriteBooleanValue(flag); break;
            case IEnumerable list:
                json.WriteStartArray();
                foreach (var item in list) WriteValue(json, item);
                json.WriteEndArray();
                break;
            default: throw new NotSupportedException($"A column cannot hold a {value.GetType().Name}.");
        }
    }

    static object ReadRow(object row, JsonElement columns, Dictionary<string, FieldInfo> fields)
    {
        foreach (var column in columns.EnumerateObject())
            if (fields.TryGetValue(column.Name, out var field))
                field.SetValue(row, ReadValue(column.Value, field.FieldType));
        return row;
    }

    // An empty cell is no number, but it is a "no".
    static object? ReadValue(JsonElement value, Type type) =>
        value.ValueKind == JsonValueKind.Null && (!type.IsPrimitive || type == typeof(bool))
            ? null : readers[Nullable.GetUnderlyingType(type) ?? type](value);
}
