using System.Text.Json;

namespace Ostrevalde.Client;

/// <summary>What the server tells of its own accord. Who follows the messages picks his channels and topics.</summary>
public sealed record ServerMessage(string channel, string topic)
{
    public string? _id { get; init; }
    public Sender? sender { get; init; }

    /// <summary>The server's milliseconds.</summary>
    public long timestamp { get; init; }
    public string data { get; init; } = "";
    public string? SenderId => sender?.id;

    sealed class Frame
    {
        public string? _id { get; init; }
        public required string channel { get; init; }
        public required string topic { get; init; }
        public required FrameSender sender { get; init; }
        public required JsonElement payload { get; init; }
        public required long ts { get; init; }
    }

    sealed record FrameSender(string? id, string? name, string? avatar, double rank, string? tag);

    /// <summary>None when something is missing or of another type.</summary>
    public static ServerMessage? Parse(string text)
    {
        if (!JsonUtils.TryParse<Frame>(text, out var frame)
            || frame is not { channel: not null, topic: not null, sender: { } sender }) return null;
        return new(frame.channel, frame.topic)
        {
            _id = frame._id,
            sender = new(sender.id ?? "", sender.name ?? "", sender.avatar ?? "", (int)sender.rank, sender.tag ?? ""),
            timestamp = frame.ts,
            data = ReadPayload(frame.payload),
        };
    }

    static string ReadPayload(JsonElement payload) => payload.ValueKind switch
    {
        JsonValueKind.String => payload.GetString()!,
        JsonValueKind.Null => "",
        _ => JsonSerializer.Serialize(payload),
    };
}
