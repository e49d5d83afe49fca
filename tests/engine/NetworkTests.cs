using System.Net;
using System.Net.Sockets;

namespace Ostrevalde.Engine.Tests;

public class NetworkTests
{
    [Fact]
    public async Task The_own_computer_is_reached_without_the_proxy()
    {
        HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:9");
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var served = Serve(listener);
        using var client = new HttpClient(new Host().Network);
        Assert.Equal(HttpStatusCode.Found, (await client.GetAsync($"http://{listener.LocalEndpoint}/")).StatusCode);
        await served;
    }

    static async Task Serve(TcpListener listener)
    {
        using var connection = await listener.AcceptTcpClientAsync();
        using var request = new StreamReader(connection.GetStream());
        while (await request.ReadLineAsync() is { Length: > 0 }) { }
        await connection.GetStream()
            .WriteAsync("HTTP/1.1 302 Found\r\nLocation: /elsewhere\r\nContent-Length: 0\r\n\r\n"u8.ToArray());
    }
}
