namespace Ostrevalde.Client;

/// <summary>A message of the server, read as what its topic promises.</summary>
public sealed record Push<T>(T Data, Sender? Sender, DateTime Time, string? Id);

interface ITopicNews
{
    Topic Topic { get; }
    void Take(ServerMessage message);
}

/// <summary>Reads each message once, however many follow its topic.</summary>
sealed class TopicNews<T>(Topic<T> topic) : ITopicNews
{
    public Event<Push<T>> News { get; } = new();
    public Topic Topic => topic;

    public void Take(ServerMessage message)
    {
        if (!topic.Fits(message.channel, message.topic)) return;
        if (TryRead(message.data, out var data))
            News.Invoke(new(data, message.sender, message.timestamp.ToDateTime(), message._id));
        else ServerMessageHandler.UnreadableEvent.Invoke(topic);
    }

    static bool TryRead(string text, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? data)
    {
        // Where nothing is promised, it doesn't matter what has come.
        data = text is T same ? same : new Nothing() is T nothing ? nothing : default;
        return data is not null || JsonUtils.TryParse(text, out data);
    }
}
