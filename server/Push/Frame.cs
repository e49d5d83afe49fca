namespace Ostrevalde.Server.Push;

/// <summary>A frame on its way to one player.</summary>
/// <param name="IsFor">Which of his programs it is for; none: all of them.</param>
sealed record Pushed(string Player, byte[] Frame, Predicate<Connection>? IsFor = null);

static class Frame
{
    /// <summary>The client drops a frame that lacks any of these, the sender included.</summary>
    public static byte[] Write(DateTime now, string channel, string topic, object payload, object? sender = null,
        string? id = null) =>
        Json.Write(new { _id = id, channel, topic, sender = sender ?? new { }, payload, ts = now });
}
