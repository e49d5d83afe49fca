namespace Ostrevalde.Server.Dev;

/// <summary>Troubles that somebody orders to see how the client bears them. They end with the server.</summary>
sealed class Switches
{
    sealed record Trouble(string? Path, Refusal? Refusal, TimeSpan Delay)
    {
        public int Left;
    }

    readonly List<Trouble> ordered = [];

    public bool Maintenance { get; set; }

    public void RefuseNext(int count, string? path, Refusal refusal) => Order(new(path, refusal, default) { Left = count });

    public void DelayNext(int count, string? path, TimeSpan delay) => Order(new(path, null, delay) { Left = count });

    public bool WillRefuse(string path)
    {
        lock (ordered) return ordered.Exists(trouble => trouble.Refusal is not null && Concerns(trouble, path));
    }

    /// <summary>Refuses the request if that was ordered.</summary>
    public void Meet(string path)
    {
        if (Take(path, trouble => trouble.Refusal is not null) is { Refusal: { } refusal }) throw refusal;
    }

    /// <summary>How long an answer has to wait. Its change has already happened.</summary>
    public TimeSpan DelayOf(string path) => Take(path, trouble => trouble.Refusal is null)?.Delay ?? default;

    void Order(Trouble trouble)
    {
        lock (ordered) ordered.Add(trouble);
    }

    Trouble? Take(string path, Predicate<Trouble> kind)
    {
        lock (ordered)
        {
            var trouble = ordered.Find(trouble => kind(trouble) && Concerns(trouble, path));
            if (trouble is not null && --trouble.Left <= 0) ordered.Remove(trouble);
            return trouble;
        }
    }

    static bool Concerns(Trouble trouble, string path) => path.StartsWith(trouble.Path ?? "") && !path.StartsWith("/dev/");
}
