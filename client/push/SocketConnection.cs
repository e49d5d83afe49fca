using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace Ostrevalde.Client;

enum SocketEventType { Open, Close, Message, MessageSent, Error }

sealed record SocketEvent(SocketEventType Type, string Data = "", bool SendSuccess = true);

/// <summary>
/// One connection, at work on other threads. It only ever writes into its own list of events, which nobody reads once
/// it has been dropped.
/// </summary>
sealed class SocketConnection : IDisposable
{
    /// <summary>The server no longer answers.</summary>
    public const string Silent = "-2";
    const int Lost = 1006;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    readonly CancellationTokenSource end = new();
    readonly Channel<string> outbox = Channel.CreateUnbounded<string>();
    readonly Host host;
    readonly string language;

    /// <param name="language">In which the server's people speak.</param>
    public SocketConnection(Host host, string address, string language)
    {
        this.host = host;
        this.language = language;
        _ = Live(new(address));
    }

    public ConcurrentQueue<SocketEvent> Events { get; } = [];

    public void Send(string message) => outbox.Writer.TryWrite(message);

    /// <summary>What has been sent still leaves, and the server hears a proper end. Nobody waits for either.</summary>
    public void Dispose()
    {
        outbox.Writer.TryComplete();
        end.CancelAfter(patience);
    }

    async Task Live(Uri address)
    {
        using var socket = new ClientWebSocket { Options = { KeepAliveInterval = patience, KeepAliveTimeout = patience } };
        socket.Options.SetRequestHeader("Accept-Language", language);
        try
        {
            using var network = new HttpMessageInvoker(host.Network, disposeHandler: false);
            await socket.ConnectAsync(address, network, end.Token);
            Tell(new(SocketEventType.Open));
            _ = SendAll(socket);
            while (await Receive(socket) is { } message) Tell(new(SocketEventType.Message, message));
            Tell(new(SocketEventType.Close, $"{(int?)socket.CloseStatus ?? Lost}"));
        }
        catch (Exception fault)
        {
            Tell(new(SocketEventType.Error, $"{fault.Cause}\n{fault}"));
            // Only the missing answer to a ping cancels what this side has not given up itself.
            Tell(new(SocketEventType.Close, fault is OperationCanceledException ? Silent : $"{Lost}"));
        }
        Dispose();
    }

    async Task SendAll(ClientWebSocket socket)
    {
        await foreach (var message in outbox.Reader.ReadAllAsync())
        {
            var isSent = true;
            try
            {
                await socket.SendAsync(Encoding.UTF8.GetBytes(message), WebSocketMessageType.Text, endOfMessage: true,
                    end.Token);
            }
            catch (Exception) { isSent = false; }
            Tell(new(SocketEventType.MessageSent, message, isSent));
        }
        try { await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, end.Token); }
        // The other side was faster.
        catch (Exception) { }
    }

    async Task<string?> Receive(ClientWebSocket socket)
    {
        using var message = new MemoryStream();
        var buffer = new byte[4096];
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer, end.Token);
            if (part.MessageType == WebSocketMessageType.Close) return null;
            message.Write(buffer, 0, part.Count);
            if (part.EndOfMessage) return Encoding.UTF8.GetString(message.GetBuffer(), 0, (int)message.Length);
        }
    }

    void Tell(SocketEvent news)
    {
        Events.Enqueue(news);
        host.Wake();
    }
}
