using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;

namespace Ostrevalde.Game.Tests.Client;

public sealed class SocketTests() : GameTest(new Host())
{
    [Fact]
    public async Task A_server_hears_all_that_was_said_and_a_proper_end()
    {
        using var listener = new HttpListener { Prefixes = { $"http://127.0.0.1:{FreePort()}/" } };
        listener.Start();
        var heard = Listen(listener);
        var socket = CreationHelper.SpawnScriptInstance<SocketWrapper>(PersistentAnchor.Get());
        socket.Open(listener.Prefixes.Single().Replace("http", "ws"));
        socket.Send("Farewell!");
        socket.Close();
        Assert.Equal(("Farewell!", WebSocketCloseStatus.NormalClosure), await heard);
    }

    static async Task<(string, WebSocketCloseStatus?)> Listen(HttpListener listener)
    {
        using var socket = (await (await listener.GetContextAsync()).AcceptWebSocketAsync(null)).WebSocket;
        var buffer = new byte[100];
        var said = await socket.ReceiveAsync(buffer, default);
        var text = Encoding.UTF8.GetString(buffer, 0, said.Count);
        await socket.ReceiveAsync(buffer, default);
        return (text, socket.CloseStatus);
    }

    static int FreePort()
    {
        using var finder = new TcpListener(IPAddress.Loopback, 0);
        finder.Start();
        return ((IPEndPoint)finder.LocalEndpoint).Port;
    }
}
