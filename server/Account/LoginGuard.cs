namespace Ostrevalde.Server.Account;

/// <summary>Stops whoever tries passwords one after the other.</summary>
sealed class LoginGuard
{
    const int MostFailures = 10;

    readonly Dictionary<string, Queue<DateTime>> failures = [];

    public void Check(string address, DateTime now)
    {
        if (!failures.TryGetValue(address, out var recent)) return;
        while (recent.TryPeek(out var oldest) && oldest < now.AddMinutes(-1)) recent.Dequeue();
        Refuse.If(recent.Count >= MostFailures, "too many failed logins", ServerError.MissingPermission);
    }

    public void Failed(string address, DateTime now)
    {
        if (!failures.TryGetValue(address, out var recent)) failures[address] = recent = [];
        recent.Enqueue(now);
    }
}
