namespace Ostrevalde.Server.Time;

/// <param name="Subject">Whom it concerns, mostly a player's id. What of his it is about may follow behind a space.</param>
sealed record Happening(long Id, DateTime Due, string Kind, string Subject);

/// <summary>
/// What will happen by itself. An event only wakes the aggregate, whose own date is the truth:
/// a handler that finds nothing due does nothing, so nobody has to take events back.
/// </summary>
sealed class Timeline(Store store)
{
    // The client counts an operation as finished when its remaining time rounds to 0, and may order the next one at once.
    static readonly TimeSpan early = TimeSpan.FromSeconds(1), untilNextTry = TimeSpan.FromHours(1);

    readonly Dictionary<string, Action<Step, string>> handlers = [];
    readonly HashSet<string> whims = [];

    public IEnumerable<string> Kinds => handlers.Keys;

    public void On(string kind, Action<Step, string> handler) => handlers.Add(kind, handler);

    /// <summary>Something that may come to nothing: if it fails, nobody tries it again.</summary>
    public void Maybe(string kind, Action<Step, string> handler)
    {
        On(kind, handler);
        whims.Add(kind);
    }

    // Rounded up: an event a moment before the date that it stands for finds nothing due, and no other one comes.
    public void Add(DateTime due, string kind, string subject) =>
        store.Write("INSERT INTO event(due, kind, subject) VALUES ($1, $2, $3)",
            due.AddTicks(TimeSpan.TicksPerMillisecond - 1).ToUnixMilliseconds(), kind, subject);

    public void Handle(Step step, Happening happening)
    {
        Remove(happening);
        handlers[happening.Kind](step, happening.Subject);
    }

    /// <summary>Whatever waits for it must not wait for ever: the next version of the game may do it better.</summary>
    public void PutOff(Happening failed, DateTime now)
    {
        if (whims.Contains(failed.Kind)) Remove(failed);
        else store.Write("UPDATE event SET due = $1 WHERE id = $2", (now + untilNextTry).ToUnixMilliseconds(), failed.Id);
    }

    /// <summary>All of a kind that will still happen, the last one first.</summary>
    public List<Happening> Coming(string kind) => Find("WHERE kind = $1 ORDER BY due DESC", kind);

    public Happening? First => Find("ORDER BY due LIMIT 1").FirstOrDefault();

    /// <param name="asking">The player whose request comes next; what is his own may happen a moment early.</param>
    public Happening? NextDue(DateTime now, string? asking) =>
        First is { } first && first.Due <= now ? first
        : asking is null ? null
        : Find("WHERE due <= $1 AND (subject = $2 OR subject LIKE $2 || ' %') ORDER BY due LIMIT 1",
            (now + early).ToUnixMilliseconds(), asking).FirstOrDefault();

    void Remove(Happening happening) => store.Write("DELETE FROM event WHERE id = $1", happening.Id);

    List<Happening> Find(string which, params ReadOnlySpan<object?> values) =>
        store.Read($"SELECT id, due, kind, subject FROM event {which}", row =>
            new Happening(row.GetInt64(0), DateTime.UnixEpoch.AddMilliseconds(row.GetInt64(1)), row.GetString(2),
                row.GetString(3)), values);
}
