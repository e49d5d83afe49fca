namespace Ostrevalde.Client;

/// <summary>Brings what happens on a connection to the main thread, once per frame and in order.</summary>
public sealed class SocketWrapper : Component, IStepped
{
    /// <summary>This side has closed the connection.</summary>
    public const string ClosedHere = "-1";

    SocketConnection? connection;

    public event Action? OnOpen;

    /// <summary>With the code: the WebSocket's own, or a negative one for what the other side has no part in.</summary>
    public event Action<string>? OnClose;
    public event Action<string>? OnError, OnMessage;

    /// <summary>Whether it has been sent, and the text.</summary>
    public event Action<bool, string>? OnMessageSent;

    public void Open(string socketAddress)
    {
        Close();
        connection = new(World.Host, socketAddress, LocalizationManager.CurrentLangId);
    }

    public void Close()
    {
        if (connection is null) return;
        Drop();
        OnClose?.Invoke(ClosedHere);
    }

    public void Send(string message) => connection?.Send(message);

    // What a dropped connection still had to say is lost with it.
    void IStepped.Step()
    {
        while (connection?.Events.TryDequeue(out var news) == true) Tell(news);
    }

    protected override void OnDestroyed() => Drop();

    void Drop()
    {
        connection?.Dispose();
        connection = null;
    }

    void Tell(SocketEvent news)
    {
        switch (news.Type)
        {
            case SocketEventType.Open: OnOpen?.Invoke(); break;
            case SocketEventType.Message: OnMessage?.Invoke(news.Data); break;
            case SocketEventType.MessageSent: OnMessageSent?.Invoke(news.SendSuccess, news.Data); break;
            case SocketEventType.Error: OnError?.Invoke(news.Data); break;
            case SocketEventType.Close:
                Drop();
                OnClose?.Invoke(news.Data);
                break;
        }
    }
}
