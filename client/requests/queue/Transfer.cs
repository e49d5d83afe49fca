using System.Text;

namespace Ostrevalde.RequestHandler;

/// <summary>One attempt to reach the server, away from the main thread. Disposing it gives the attempt up.</summary>
sealed class Transfer : IDisposable
{
    readonly CancellationTokenSource end = new();
    readonly World world = World.Current;
    readonly Task<Answer> answer;
    readonly double sent, patience;

    sealed record Answer(int Code, Dictionary<string, string> Headers, byte[] Body);

    /// <param name="patience">Seconds after which no answer counts as none.</param>
    public Transfer(string address, Request request, double patience)
    {
        sent = world.Real.Now;
        this.patience = patience;
        answer = Send(address, request);
        answer.ContinueWith(_ => world.Host.Wake(), TaskScheduler.Default);
    }

    public bool IsOver => answer.IsCompleted || Elapsed > patience;

    double Elapsed => world.Real.Now - sent;

    public void Report(Response response)
    {
        if (answer.IsCompletedSuccessfully)
            response.SetAnswer(answer.Result.Code, answer.Result.Headers, answer.Result.Body, Elapsed);
        else if (answer.Exception?.InnerException is { } fault)
            response.SetNetworkError(fault.Cause, Elapsed, fault.IsDistrust);
        else response.SetNetworkError("Request timeout", Elapsed);
    }

    public void Dispose() => end.Cancel();

    // Whatever is wrong with the request itself ends up in the task as well.
    async Task<Answer> Send(string address, Request request)
    {
        using var sender = new HttpMessageInvoker(world.Host.Network, disposeHandler: false);
        using var response = await sender.SendAsync(CreateMessage(address, request), end.Token);
        var headers = response.Headers.Concat(response.Content.Headers)
            .ToDictionary(header => header.Key, header => string.Join(", ", header.Value), StringComparer.OrdinalIgnoreCase);
        return new((int)response.StatusCode, headers, await response.Content.ReadAsByteArrayAsync(end.Token));
    }

    static HttpRequestMessage CreateMessage(string address, Request request)
    {
        // Taken as it stands: otherwise a name like ".." would lead to another path.
        var url = new Uri(address + request.GetUrl(),
            new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true });
        var message = new HttpRequestMessage(new(request.HttpVerb), url);
        if (request.RawPayload is { } payload) message.Content = new ByteArrayContent(Encoding.UTF8.GetBytes(payload));
        foreach (var (name, value) in request.Headers)
            if (!message.Headers.TryAddWithoutValidation(name, value))
                message.Content?.Headers.TryAddWithoutValidation(name, value);
        return message;
    }
}
