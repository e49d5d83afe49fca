using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ostrevalde.Server.Http;

/// <summary>The one JSON form: names as written, nulls left out, dates as Unix milliseconds.</summary>
static class Json
{
    static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Converters = { new UnixMilliseconds() },
    };

    public static byte[] Write(object value) => JsonSerializer.SerializeToUtf8Bytes(value, value.GetType(), options);

    public static T Read<T>(ReadOnlySpan<byte> json) => JsonSerializer.Deserialize<T>(json, options) ?? throw new JsonException("null");

    sealed class UnixMilliseconds : JsonConverter<DateTime>
    {
        public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            DateTime.UnixEpoch.AddMilliseconds(reader.GetInt64());

        public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(value.ToUnixMilliseconds());
    }
}
