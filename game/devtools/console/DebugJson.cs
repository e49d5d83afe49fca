using System.Text.Json;

namespace Ostrevalde.Game.Devtools;

/// <summary>Records as people read them.</summary>
static class DebugJson
{
    static readonly JsonSerializerOptions indented = new(JsonUtils.Options) { WriteIndented = true };

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, indented);
}
