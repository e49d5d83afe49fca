using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Ostrevalde.Server.Tests;

sealed class TestSocket(ClientWebSocket socket) : IDisposable
{
    /// <summary>Ends a test that would otherwise wait for ever.</summary>
    public static CancellationToken Patience => new CancellationTokenSource(TimeSpan.FromSeconds(20)).Token;

    readonly byte[] buffer = new byte[16_384];

    public WebSocketCloseStatus? Closed => socket.CloseStatus;

    public static async Task<TestSocket> Open(string address, string? origin = null, string language = "en")
    {
        var socket = new ClientWebSocket();
        socket.Options.SetRequestHeader("Accept-Language", language);
        if (origin is not null) socket.Options.SetRequestHeader("Origin", origin);
        await socket.ConnectAsync(new Uri(address.Replace("http", "ws") + "/ws"), default);
        return new TestSocket(socket);
    }

    public Task Send(object frame) =>
        socket.SendAsync(JsonSerializer.SerializeToUtf8Bytes(frame), WebSocketMessageType.Text, true, default);

    /// <summary>The next frame, or null when the server has closed the socket.</summary>
    public async Task<JsonNode?> Next()
    {
        var frame = await socket.ReceiveAsync(buffer, Patience);
        return frame.MessageType == WebSocketMessageType.Close
            ? null : JsonNode.Parse(Encoding.UTF8.GetString(buffer, 0, frame.Count));
    }

    /// <summary>Topic and message of the next frame.</summary>
    public async Task<string> NextTopic() =>
        await Next() is { } frame ? $"{frame["topic"]} {frame["payload"]!.ToJsonString()}" : "closed";

    /// <summary>The next frame of a topic; others are passed over.</summary>
    public async Task<JsonNode> Until(string topic)
    {
        while (true)
            if ((await Next())! is var frame && frame["topic"]!.ToString() == topic) return frame;
    }

    /// <summary>The next lines of any chat, each with its id.</summary>
    public async Task<string[]> Lines(int count)
    {
        var lines = new List<string>();
        while (lines.Count < count) lines.Add(await Until("CHAT") is var frame ? $"{frame["_id"]} {frame["payload"]}" : "");
        return [.. lines];
    }

    public void Dispose() => socket.Dispose();
}
