namespace Ostrevalde.Server.Account;

/// <summary>Makes whoever guesses secret words wait after each wrong one. Nobody is ever locked out.</summary>
sealed class WordGuard(Credentials credentials)
{
    // A client that gets no answer for much longer takes the server for dead.
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    // Where no castle is, finding out takes as long.
    static readonly Seal nobodys = new(new byte[16], new byte[32]);

    readonly SemaphoreSlim turn = new(1);

    /// <summary>What a wrong word costs. Nobody types the next one faster.</summary>
    public Func<Task> Pause { get; set; } = () => Task.Delay(TimeSpan.FromSeconds(2));

    public async Task<bool> Knows(Seal? seal, string word)
    {
        if (!await turn.WaitAsync(patience)) throw new Refusal(ServerError.TryAgainError, "too many wrong words", 409);
        var isRight = false;
        try { return isRight = await credentials.Fits(seal ?? nobodys, word); }
        finally { _ = EndTurn(isRight ? Task.CompletedTask : Pause()); }
    }

    async Task EndTurn(Task pause)
    {
        await pause;
        turn.Release();
    }
}
