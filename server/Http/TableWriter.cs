using System.Collections;
using System.Reflection;
using System.Text.Json;

namespace Ostrevalde.Server.Http;

/// <summary>
/// Writes rows as the serializer would. That one first prepares itself for each of the sixty kinds of rows,
/// which takes ten times as long as writing them once.
/// </summary>
static class TableWriter
{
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
}
