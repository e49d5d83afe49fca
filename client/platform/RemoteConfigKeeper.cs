namespace Ostrevalde.Client;

/// <summary>Fetches the operators' values at the start. The game never waits for them longer than some seconds.</summary>
public sealed class RemoteConfigKeeper : Component
{
    const float timeout = 5;
    static readonly Dictionary<string, string> defaults =
        new() { [GameConstants.OfferGroupRemoteKey] = "A", [GameConstants.RaterRemoteKey] = "4;30" };

    public enum InitStatus { NotStarted, Working, Ready, TimedOut, InitFailed }

    public static RemoteConfigService Service { get; set; } = new();

    public InitStatus Status { get; private set; }
    public bool IsReadyOrTimedOut => Status is InitStatus.Ready or InitStatus.TimedOut or InitStatus.InitFailed;

    public IEnumerator<Wait> Init()
    {
        Status = InitStatus.Working;
        Invoke(TimedOut, timeout);
        foreach (var step in new Func<Task>[] { () => Service.SetDefaults(defaults), Service.Fetch, Service.Activate })
        {
            var work = step();
            if (!work.IsCompleted) yield return Wait.For(work);
        }
        // Values that come late are in force, but the game has begun without them.
        if (Status != InitStatus.TimedOut) Status = InitStatus.Ready;
        CancelInvoke(TimedOut);
    }

    public void MarkFailed() => Status = InitStatus.InitFailed;

    public string? GetStringValue(string key) => IsReadyOrTimedOut ? Service.GetValue(key) : defaults.GetValueOrDefault(key);

    public string DebugGetAllValues() =>
        Service.GetAllValues()
        .ToPrintableString(value => $"{value.Key} | {value.Source} | {value.Value}", PrintDir.Vertical);

    void TimedOut()
    {
        if (Status == InitStatus.Working) Status = InitStatus.TimedOut;
    }
}
