namespace Ostrevalde.Game.Devtools;

/// <summary>What the game costs: time, memory, and the wait until it can be played.</summary>
public sealed class FrameTimes
{
    const int FramesBetweenLooks = 30;

    // Made beforehand, so that noting a frame allocates nothing.
    readonly List<(double Milliseconds, long Bytes, bool IsDrawn)> frames = new(100_000);
    readonly Moments moments = new();
    long memory;

    public void Add(double milliseconds, long bytes, bool isDrawn)
    {
        moments.Look(isDrawn);
        frames.Add((milliseconds, bytes, isDrawn));
        if (frames.Count % FramesBetweenLooks == 1) memory = Math.Max(memory, Memory());
    }

    public override string ToString() => $"""
        {moments}
        {frames.Count,6} frames   {Describe([.. frames])}
        {frames.Count(frame => frame.IsDrawn),6} drawn    {Describe([.. frames.Where(frame => frame.IsDrawn)])}
        peak memory     {memory / 1e6:0} MB
        processor       {100 * Environment.CpuUsage.TotalTime / Moments.SinceStart:0.0} % of one core, the start included
        """;

    static string Describe((double Milliseconds, long Bytes, bool IsDrawn)[] some)
    {
        if (some.Length == 0) return "";
        var times = some.Select(frame => frame.Milliseconds).Order().ToArray();
        var bytes = some.Select(frame => frame.Bytes).Order().ToArray();
        return $"{times[times.Length / 2]:0.00} ms median, {times[times.Length * 99 / 100]:0.00} ms 99th percentile, {bytes[bytes.Length / 2]:N0} bytes median";
    }

    /// <summary>Without mapped files, where the system tells.</summary>
    static long Memory()
    {
        const string status = "/proc/self/status", anonymous = "RssAnon:";
        var line = File.Exists(status) ? File.ReadLines(status).FirstOrDefault(line => line.StartsWith(anonymous)) : null;
        return line is null ? Environment.WorkingSet : long.Parse(line[anonymous.Length..].Replace("kB", "").Trim()) * 1024;
    }
}
