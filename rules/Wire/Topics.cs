namespace Ostrevalde.Rules.Wire;

/// <summary>The ways on which the server speaks first, and on which some messages are sent to it.</summary>
public static class Channels
{
    public const string System = "SYSTEM", Kingdom = "KINGDOM", Guild = "GUILD", Personal = "PERSONAL",
        Diplomacy = "DIPLOMATIC";
}

/// <summary>A kind of message that the server pushes. Without a channel it counts on any.</summary>
public record Topic(string? channel, string name)
{
    public bool Fits(string channel, string topic) => topic == name && (this.channel is null || this.channel == channel);
}

public sealed record Topic<TMessage>(string? channel, string name) : Topic(channel, name);

/// <summary>Every topic, said once for both sides. A domain's file says what its messages hold.</summary>
public static partial class Topics
{
    public static readonly Topic Connect = new(Channels.Personal, "CONNECT");
    public static readonly Topic<RestartMessage> Restart = new(Channels.System, "RESTART_SERVER");
    public static readonly Topic<string> Error = new(Channels.Personal, "ERROR");
}

/// <summary>What a client may send. The token stands in every frame, and the sender is whom it names.</summary>
public sealed record ClientFrame(string channel, string topic, string token, string? payload = null,
    string? diplomaticGuildId = null);

public sealed record RestartMessage(DateTime startTime);
