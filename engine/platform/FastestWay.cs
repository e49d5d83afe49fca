namespace Ostrevalde.Engine;

static class FastestWay
{
    static readonly TimeSpan headStart = TimeSpan.FromSeconds(0.3);

    /// <summary>A way that keeps silent doesn't hold up the next one. What comes later than the first is closed again.</summary>
    /// <param name="ways">At least one, the best one first.</param>
    /// <param name="go">Also hears when nobody waits for it any more.</param>
    public static async Task<T> Find<TWay, T>(
        IEnumerable<TWay> ways, Func<TWay, CancellationToken, Task<T>> go, CancellationToken end) where T : IDisposable
    {
        using var search = CancellationTokenSource.CreateLinkedTokenSource(end);
        List<Task<T>> attempts = [];
        foreach (var way in ways)
        {
            attempts.Add(go(way, search.Token));
            var unanswered = attempts.Where(attempt => !attempt.IsCompleted);
            await Task.WhenAny([attempts[^1], .. unanswered, Task.Delay(headStart, end)]);
            if (attempts.Exists(attempt => attempt.IsCompletedSuccessfully)) break;
        }
        var first = attempts[^1];
        await foreach (var attempt in Task.WhenEach(attempts))
        {
            first = attempt;
            if (attempt.IsCompletedSuccessfully) break;
        }
        await search.CancelAsync();
        foreach (var other in attempts.Where(attempt => attempt != first))
            _ = other.ContinueWith(late => late.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        if (!first.IsCompletedSuccessfully) end.ThrowIfCancellationRequested();
        return await first;
    }
}
