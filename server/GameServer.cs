using System.Net;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Setting = Microsoft.Extensions.Options.Options;

namespace Ostrevalde.Server;

/// <summary>The world of one folder, open to clients on this machine until it is disposed.</summary>
public sealed class GameServer : IAsyncDisposable
{
    public static string Version { get; } = typeof(GameServer).Assembly.GetName().Version!.ToString(3);

    readonly KestrelServer http;

    GameServer(KestrelServer http, string address) => (this.http, Address) = (http, address);

    /// <summary>The base of every request, as in http://127.0.0.1:4100. The push channel is the same host's /ws.</summary>
    public string Address { get; }

    public static async Task<GameServer> Start(Options options)
    {
        var routes = new RouteTable();
        CoreRoutes.Map(routes);
        var http = Listen(options.Port);
        await http.StartAsync(new Pipeline(options, routes, new Catalogue()), default);
        return new GameServer(http, http.Features.GetRequiredFeature<IServerAddressesFeature>().Addresses.Single());
    }

    // The web server alone, without a host around it: that saves most of the time to the first answer, and it writes nothing to the console.
    static KestrelServer Listen(int port)
    {
        var settings = new KestrelServerOptions { AddServerHeader = false };
        settings.Listen(IPAddress.Loopback, port);
        var sockets = new SocketTransportFactory(Setting.Create(new SocketTransportOptions()), NullLoggerFactory.Instance);
        return new KestrelServer(Setting.Create(settings), sockets, NullLoggerFactory.Instance);
    }

    public async ValueTask DisposeAsync()
    {
        await http.StopAsync(default);
        http.Dispose();
    }
}
