using System.Net;

namespace Ostrevalde.Engine;

/// <summary>Sends requests away from the main thread: the first one alone would cost several frames.</summary>
sealed class BackgroundNetwork()
    : DelegatingHandler(new SocketsHttpHandler
    {
        AllowAutoRedirect = false, UseCookies = false,
        Proxy = new OutwardProxy(),
        // The first start asks for nearly a hundred tables at once. A connection for each would take no less time.
        MaxConnectionsPerServer = 8,
    })
{
    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken end) =>
        Task.Run(() => base.SendAsync(request, end), end);

    /// <summary>The system's proxy, which knows nothing of the server on this computer.</summary>
    sealed class OutwardProxy : IWebProxy
    {
        public System.Net.ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }
        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
        public Uri? GetProxy(Uri destination) =>
            IsBypassed(destination) ? null : HttpClient.DefaultProxy.GetProxy(destination);
    }
}
