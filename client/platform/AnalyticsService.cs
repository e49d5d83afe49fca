namespace Ostrevalde.Client;

/// <summary>Counts what players do. This one only tells the log; one on the net would take its place.</summary>
public class AnalyticsService
{
    /// <summary>Whether everything is there that the service needs.</summary>
    public virtual Task<bool> CheckDependencies() => Task.FromResult(true);
    public virtual void SetUserId(string id) { }
    public virtual void LogEvent(string name, params (string Name, object? Value)[] values) =>
        Log.Info(
            $"[{nameof(Analytics)}] {name} {string.Join(", ", values.Select(value => $"{value.Name}={value.Value}"))}".TrimEnd());
}
