using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ostrevalde.Rules.Wire;

/// <summary>Times travel as milliseconds since 1970.</summary>
public sealed class UnixMilliseconds : JsonConverter<DateTime>
{
    public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        DateTime.UnixEpoch.AddMilliseconds(reader.GetInt64());

    public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
        writer.WriteNumberValue((long)(value - DateTime.UnixEpoch).TotalMilliseconds);
}
