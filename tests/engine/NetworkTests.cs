using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;

namespace Ostrevalde.Engine.Tests;

public class NetworkTests
{
    [Theory, InlineData("127.0.0.1"), InlineData("localhost")]
    public async Task The_own_computer_is_reached_without_the_proxy(string host)
    {
        HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:9");
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var served = Serve(listener);
        using var client = new HttpClient(new Host().Network);
        Assert.Equal(HttpStatusCode.Found, (await client.GetAsync($"http://{host}:{PortOf(listener)}/")).StatusCode);
        Assert.Equal("GET / HTTP/1.1", await served);
    }

    [Theory]
    [InlineData("http", "GET http://play.example/ HTTP/1.1")]
    [InlineData("https", "CONNECT play.example:443 HTTP/1.1")]
    [InlineData("ws", "CONNECT play.example:80 HTTP/1.1")]
    public async Task Requests_and_the_push_channel_take_the_same_way_through_a_proxy(string scheme, string expected)
    {
        using var proxy = new TcpListener(IPAddress.Loopback, 0);
        proxy.Start();
        HttpClient.DefaultProxy = new WebProxy($"http://127.0.0.1:{PortOf(proxy)}");
        var served = Serve(proxy);
        using var way = new HttpMessageInvoker(new Host().Network);
        using var socket = new ClientWebSocket();
        var address = new Uri($"{scheme}://play.example/");
        var asked = scheme == "ws" ? socket.ConnectAsync(address, way, default) : way.SendAsync(new(HttpMethod.Get, address), default);
        Assert.Equal(expected, await served);
        await Task.WhenAny(asked);
    }

    sealed class Line(string address) : IDisposable
    {
        public string Address => address;
        public TaskCompletionSource Closed { get; } = new();
        public void Dispose() => Closed.SetResult();
    }

    /// <summary>Dead addresses refuse at once, silent ones never answer, late ones when somebody else has been asked.</summary>
    [Theory]
    [InlineData("open", "open")]
    [InlineData("dead open", "open")]
    [InlineData("silent open", "open")]
    [InlineData("silent dead silent open", "open")]
    [InlineData("late dead", "late")]
    [InlineData("late silent open", "late")]
    [InlineData("dead broken", "broken")]
    public async Task The_first_address_that_answers_is_taken(string addresses, string expected)
    {
        var late = new TaskCompletionSource<Line>();
        async Task<Line> Reach(string address, CancellationToken end)
        {
            if (address == "late") return await late.Task;
            late.TrySetResult(new("late"));
            if (address == "silent") await Task.Delay(Timeout.Infinite, end);
            return address == "open" ? new(address) : throw new IOException(address);
        }
        try { Assert.Equal(expected, (await FastestWay.Find(addresses.Split(' '), Reach, default)).Address); }
        catch (IOException fault) { Assert.Equal(expected, fault.Message); }
    }

    [Fact]
    public async Task Whoever_answers_too_late_is_closed_again()
    {
        var (first, other, late) = (new Line("first"), new Line("other"), new TaskCompletionSource<Line>());
        Assert.Same(first, await FastestWay.Find([late.Task, Task.FromResult(first)], (answer, _) => answer, default));
        late.SetResult(other);
        await other.Closed.Task;
        Assert.False(first.Closed.Task.IsCompleted);
    }

    [Fact]
    public async Task Whoever_no_longer_waits_leaves_no_attempt_behind()
    {
        using var end = new CancellationTokenSource();
        List<Task> attempts = [];
        Task<Line> KeepSilent(int way, CancellationToken lost)
        {
            var silence = Task.Delay(Timeout.Infinite, lost).ContinueWith(_ => new Line(""), lost);
            attempts.Add(silence);
            if (way == 2) end.Cancel();
            return silence;
        }
        var fault = await Assert.ThrowsAnyAsync<OperationCanceledException>(
            () => FastestWay.Find([1, 2], KeepSilent, end.Token));
        Assert.Equal(end.Token, fault.CancellationToken);
        Assert.All(attempts, attempt => Assert.True(attempt.IsCanceled));
    }

    static int PortOf(TcpListener listener) => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <returns>The first line of what was asked.</returns>
    static async Task<string?> Serve(TcpListener listener)
    {
        using var connection = await listener.AcceptTcpClientAsync();
        using var request = new StreamReader(connection.GetStream());
        var first = await request.ReadLineAsync();
        while (await request.ReadLineAsync() is { Length: > 0 }) { }
        await connection.GetStream()
            .WriteAsync("HTTP/1.1 302 Found\r\nLocation: /elsewhere\r\nContent-Length: 0\r\n\r\n"u8.ToArray());
        return first;
    }
}
