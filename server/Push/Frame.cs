namespace Ostrevalde.Server.Push;

/// <summary>A frame on its way to one player.</summary>
/// <param name="NotTo">The token of a program that needs no telling.</param>
sealed record Pushed(string Player, byte[] Frame, string? NotTo = null);

static class Frame
{
    /// <summary>The client drops a frame that lacks any of these, the sender included.</summary>
    public static byte[] Write(DateTime now, string channel, string topic, object payload, object? sender = null,
        string? id = null) =>
        Json.Write(new { _id = id, channel, topic, sender = sender ?? new { }, payload, ts = now });
}
