using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Ostrevalde.Server;

/// <summary>Tells whoever runs the server what goes wrong inside of it, the same thing only once.</summary>
sealed class Faults(Action<string> tell)
{
    readonly ConcurrentDictionary<string, bool> known = [];

    public void Add(Exception fault, string what = "")
    {
        // Clients may hang up at any time.
        if (fault is IOException or OperationCanceledException) return;
        // On a full disk everything fails, each time at another place.
        var text = fault is SqliteException { SqliteErrorCode: Store.Full }
            ? "There is no room left on the disk." : $"{what}{fault}";
        if (known.TryAdd(text, true)) tell(text);
    }

    /// <summary>For work whose end nobody waits for.</summary>
    public async Task Watch(Task work)
    {
        try { await work; }
        catch (Exception fault) { Add(fault); }
    }
}
