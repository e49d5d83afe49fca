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
        if (topic.Fits(message.channel, message.topic) && TryRead(message.data, out var data))
            News.Invoke(new(data, message.sender, message.timestamp.ToDateTime(), message._id));
    }

    static bool TryRead(string text, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? data)
    {
        if (text is not T same) return JsonUtils.TryParse(text, out data);
        data = same;
        return true;
    }
}
