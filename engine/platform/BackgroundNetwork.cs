namespace Ostrevalde.Engine;

/// <summary>Sends requests away from the main thread: the first one alone would cost several frames.</summary>
sealed class BackgroundNetwork() : DelegatingHandler(new SocketsHttpHandler { AllowAutoRedirect = false, UseCookies = false })
{
    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken end) => Task.Run(() => base.SendAsync(request, end), end);
}
