using System.Net.WebSockets;
using System.Text.Json;
using System.Threading.Channels;

namespace Ostrevalde.Server.Push;

/// <summary>One client's socket. Frames to it wait in a line of their own, so that a slow client holds up nobody.</summary>
/// <param name="hear">What becomes of the client's frames.</param>
sealed class Connection(WebSocket socket, string language, Clock clock, Func<string, string?> playerOf,
    Func<Connection, ClientFrame, Task> hear)
{
    public const int MostFrames = 20;
    public static readonly TimeSpan InTime = TimeSpan.FromSeconds(10);

    const int LargestFrame = 4096, LongestLine = 256;

    readonly Channel<(byte[] Frame, Task Turn)> line = Channel.CreateBounded<(byte[] Frame, Task Turn)>(LongestLine);
    readonly Queue<DateTime> received = [];

    /// <summary>Nobody until the first frame has shown a valid token.</summary>
    public string? Player { get; private set; }

    /// <summary>What the player's last frame has shown.</summary>
    public string Token { get; private set; } = "";

    /// <summary>The guild whose board the player looks at.</summary>
    public string? Board { get; set; }

    public string Language => language;

    /// <param name="turn">What must be over before the frame leaves; all later ones wait behind it.</param>
    public void Send(byte[] frame, Task turn)
    {
        if (!line.Writer.TryWrite((frame, turn))) Drop();
    }

    public void Drop()
    {
        line.Writer.TryComplete();
        socket.Abort();
    }

    public async Task Serve()
    {
        // Whoever doesn't say who he is has no place here.
        using var patience = new Timer(_ => { if (Player is null) Drop(); }, null, InTime, Timeout.InfiniteTimeSpan);
        var sending = SendAll();
        try { await ReceiveAll(); }
        catch (Exception fault) when (fault is WebSocketException or OperationCanceledException or IOException) { }
        line.Writer.TryComplete();
        await sending;
    }

    /// <summary>Lasts until the socket is dropped.</summary>
    public Task Ignore() => line.Reader.Completion;

    async Task SendAll()
    {
        try
        {
            await foreach (var (frame, turn) in line.Reader.ReadAllAsync())
            {
                await turn;
                await socket.SendAsync(frame, WebSocketMessageType.Text, true, default);
            }
        }
        catch (Exception fault) when (fault is WebSocketException or OperationCanceledException or IOException
            or ObjectDisposedException)
        { }
    }

    async Task ReceiveAll()
    {
        var buffer = new byte[LargestFrame];
        while (await Receive(buffer) is { } length)
        {
            if (Fault(buffer.AsSpan(0, length), out var frame) is { } why)
            {
                await socket.CloseOutputAsync(WebSocketCloseStatus.PolicyViolation, why, default);
                return;
            }
            await hear(this, frame!);
        }
    }

    async Task<int?> Receive(byte[] buffer)
    {
        var length = 0;
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer.AsMemory(length), default);
            length += part.Count;
            if (part.MessageType == WebSocketMessageType.Close)
            {
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
                return null;
            }
            if (part.EndOfMessage) return length;
            if (length == buffer.Length)
            {
                await socket.CloseOutputAsync(WebSocketCloseStatus.MessageTooBig, null, default);
                return null;
            }
        }
    }

    /// <summary>Why the client has to leave; null when all is well.</summary>
    string? Fault(ReadOnlySpan<byte> text, out ClientFrame? frame)
    {
        frame = null;
        if (IsTooFast()) return "too many frames";
        try
        {
            frame = Json.Read<ClientFrame>(text);
            Player = playerOf(frame.token);
            Token = frame.token;
            return Player is null ? "token" : null;
        }
        catch (JsonException)
        {
            return "unreadable frame";
        }
    }

    bool IsTooFast()
    {
        var now = clock.Now;
        received.Enqueue(now);
        while (received.Peek() < now - InTime) received.Dequeue();
        return received.Count > MostFrames;
    }
}
