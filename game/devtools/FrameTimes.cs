using System.Diagnostics;

namespace Ostrevalde.Game.Devtools;

/// <summary>What the game costs: time, memory, and the wait until it can be played.</summary>
public sealed class FrameTimes
{
    const int FramesBetweenLooks = 30;

    // Made beforehand, so that noting a frame allocates nothing.
    readonly List<(double Milliseconds, long Bytes, bool IsDrawn)> frames = new(100_000);
    TimeSpan? firstPicture, town;
    long memory;

    public void Add(double milliseconds, long bytes, bool isDrawn)
    {
        if (isDrawn) firstPicture ??= SinceStart();
        if (isDrawn && town is null && IsInTown) town = SinceStart();
        frames.Add((milliseconds, bytes, isDrawn));
        if (frames.Count % FramesBetweenLooks == 1) memory = Math.Max(memory, Memory());
    }

    static bool IsInTown => !Loader.Exists && SessionInitializer.HasInstance && SessionInitializer.Instance.IsSessionStarted;

    public override string ToString() => $"""
        first picture   {firstPicture?.TotalSeconds:0.00} s after the start, the town {(town is null ? "did not show" : $"{town?.TotalSeconds:0.00} s")}
        {frames.Count,6} frames   {Describe([.. frames])}
        {frames.Count(frame => frame.IsDrawn),6} drawn    {Describe([.. frames.Where(frame => frame.IsDrawn)])}
        peak memory     {memory / 1e6:0} MB
        processor       {100 * Environment.CpuUsage.TotalTime / SinceStart():0.0} % of one core, the start included
        """;

    static string Describe((double Milliseconds, long Bytes, bool IsDrawn)[] some)
    {
        if (some.Length == 0) return "";
        var times = some.Select(frame => frame.Milliseconds).Order().ToArray();
        var bytes = some.Select(frame => frame.Bytes).Order().ToArray();
        return $"{times[times.Length / 2]:0.00} ms median, {times[times.Length * 99 / 100]:0.00} ms 99th percentile, {bytes[bytes.Length / 2]:N0} bytes median";
    }

    static TimeSpan SinceStart() => TimeProvider.System.GetUtcNow() - Process.GetCurrentProcess().StartTime.ToUniversalTime();

    /// <summary>Without mapped files, where the system tells.</summary>
    static long Memory()
    {
        const string status = "/proc/self/status", anonymous = "RssAnon:";
        var line = File.Exists(status) ? File.ReadLines(status).FirstOrDefault(line => line.StartsWith(anonymous)) : null;
        return line is null ? Environment.WorkingSet : long.Parse(line[anonymous.Length..].Replace("kB", "").Trim()) * 1024;
    }
}
