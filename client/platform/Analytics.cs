namespace Ostrevalde.Client;

public sealed class AnalyticsEvent(string name)
{
    public string name { get; } = name;
    public List<Param> eventParams { get; } = [];

    /// <summary>Carries one value.</summary>
    public sealed record Param(string paramName, float? paramValFloat = null, int? paramValInt = null,
        string? paramValString = null)
    {
        public object? Value => (object?)paramValFloat ?? (object?)paramValInt ?? paramValString;
    }

    public override string ToString() => $"{name} {eventParams.ToPrintableString()}";
}

/// <summary>Hands events to the analytics service, one after the other, once it is ready.</summary>
public sealed class Analytics : MonoSingleton<Analytics>
{
    const string EnabledKey = "AnalyticsEnabled";
    const double pause = 0.2;

    readonly Queue<AnalyticsEvent> eventQueue = [];
    StepTask? draining;

    public enum ServiceStatus { Ready, Failed, Waiting }

    public static AnalyticsService Service { get; set; } = new();

    public ServiceStatus Status { get; private set; } = ServiceStatus.Waiting;
    public RemoteConfigKeeper RemoteConfig { get; private set; } = null!;

    /// <summary>Whether the service may know who the player is.</summary>
    public bool AnalyticsEnabled
    {
        get => SaveManager.GetString(EnabledKey, "0") == "1";
        set => SaveManager.SetString(EnabledKey, value ? "1" : "0");
    }

    protected override void Init()
    {
        RemoteConfig = CreationHelper.SpawnScriptInstance<RemoteConfigKeeper>(Object);
        Follow(UserManager.UserLoggedInEvent, UserLoggedIn);
        Run(StartService());
    }

    public void SendEvent(string id) => SendEvent(new AnalyticsEvent(id));

    public void SendEvent(AnalyticsEvent eventData)
    {
        if (Status == ServiceStatus.Failed) return;
        eventQueue.Enqueue(eventData);
        if (Status == ServiceStatus.Ready) HandleQueue();
    }

    IEnumerator<Wait> StartService()
    {
        var check = Service.CheckDependencies();
        if (!check.IsCompleted) yield return Wait.For(check);
        if (check is { IsCompletedSuccessfully: true, Result: true })
        {
            Status = ServiceStatus.Ready;
            HandleQueue();
            yield return Wait.For(RemoteConfig.Init());
        }
        else
        {
            Status = ServiceStatus.Failed;
            eventQueue.Clear();
            RemoteConfig.MarkFailed();
        }
    }

    void HandleQueue()
    {
        if (eventQueue.Count > 0 && draining is not { IsRunning: true }) draining = Run(Drain());
    }

    IEnumerator<Wait> Drain()
    {
        while (eventQueue.Count > 0)
        {
            yield return Wait.Seconds(pause);
            var next = eventQueue.Dequeue();
            Service.LogEvent(next.name, [.. next.eventParams.Select(param => (param.paramName, param.Value))]);
        }
    }

    void UserLoggedIn()
    {
        if (AnalyticsEnabled && UserManager.Instance.UserAnalyticsId is { } id) Service.SetUserId(id);
    }
}
