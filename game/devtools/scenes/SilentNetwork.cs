namespace Ostrevalde.Game.Devtools;

/// <summary>Never answers, so that a scene stays as it was opened.</summary>
public sealed class SilentNetwork : HttpMessageHandler
{
    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken end)
    {
        await Task.Delay(Timeout.Infinite, end);
        throw new HttpRequestException("Nobody answers");
    }
}
