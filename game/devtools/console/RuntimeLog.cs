using System.Collections.Concurrent;

namespace Ostrevalde.Game.Devtools;

/// <summary>Keeps the newest errors, so that they can be read without a terminal and sent with a report.</summary>
public sealed class RuntimeLog : MonoSingleton<RuntimeLog>
{
    const int logLimit = 200;

    // Work in the background may fail as well.
    readonly ConcurrentQueue<Entry> logs = [];

    /// <param name="time">As the clock on the wall shows it.</param>
    public sealed record Entry(string error, string stack, DateTime time);

    /// <summary>The oldest first.</summary>
    public IReadOnlyCollection<Entry> Logs => logs;

    /// <summary>With those that are no longer kept.</summary>
    public int errorCount { get; private set; }

    protected override void Init() => Log.Written += LogReceived;

    protected override void OnDestroyInternal()
    {
        Log.Written -= LogReceived;
        base.OnDestroyInternal();
    }

    void LogReceived(LogLine line)
    {
        if (line.Level < LogLevel.Error) return;
        logs.Enqueue(new(line.Text, line.Stack, World.UtcNow.ToLocalTime()));
        if (logs.Count > logLimit) logs.TryDequeue(out _);
        errorCount++;
    }
}

public sealed class LogDebugSubWindow : DebugSubWindow
{
    public override string Name => "Log";

    public override void OnGUI(IGui gui)
    {
        gui.Box($"Errors: {RuntimeLog.Instance.errorCount}");
        using var scroll = gui.Scroll();
        foreach (var entry in RuntimeLog.Instance.Logs)
        {
            using var row = gui.Row();
            gui.Box($"{entry.time}", width: 160);
            gui.Box($"{entry.error}\n{entry.stack}", Tone.Bad);
        }
    }
}
