namespace Ostrevalde.Client;

/// <summary>Turns any number of changes within a frame into one call.</summary>
public sealed class BufferedEvent : Component, IStepped
{
    readonly List<CallRequest> requests = [];
    Action? eventDelegate;

    sealed record CallRequest(string DebugName)
    {
        public int Count { get; set; } = 1;
        public override string ToString() => $"{DebugName} x{Count}";
    }

    /// <summary>What has changed since the last call, for whoever looks for the reason.</summary>
    public string Reasons => string.Join(", ", requests);

    public void Init(string name, Action eventDelegate)
    {
        Object.Name = name;
        this.eventDelegate = eventDelegate;
        IsEnabled = false;
    }

    public void ScheduleCall(string debugCallName)
    {
        if (requests.Find(request => request.DebugName == debugCallName) is { } known) known.Count++;
        else requests.Add(new(debugCallName));
        IsEnabled = true;
    }

    // What is scheduled during the call waits for the next trigger: a follower
    // that causes a change would call itself for ever.
    void IStepped.Step()
    {
        requests.Clear();
        try { eventDelegate?.Invoke(); }
        finally { IsEnabled = false; }
    }
}
