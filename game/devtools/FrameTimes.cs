namespace Ostrevalde.Game.Devtools;

/// <summary>How long frames took and what they left for the garbage collector.</summary>
public sealed class FrameTimes
{
    // Made beforehand, so that noting a frame allocates nothing.
    readonly List<(double Milliseconds, long Bytes, bool WasDrawn)> frames = new(100_000);

    public void Add(double milliseconds, long bytes, bool wasDrawn) => frames.Add((milliseconds, bytes, wasDrawn));

    public override string ToString()
    {
        var times = frames.Select(frame => frame.Milliseconds).Order().ToArray();
        var bytes = frames.Select(frame => frame.Bytes).Order().ToArray();
        return $"""
            frames      {frames.Count}, {frames.Count(frame => frame.WasDrawn)} drawn
            milliseconds {At(times, 0.5):0.00} median, {At(times, 0.99):0.00} 99th percentile
            allocated   {At(bytes, 0.5):N0} bytes a frame median, {(bytes.Length > 0 ? bytes.Average() : 0):N0} on average
            """;
    }

    static T? At<T>(T[] ordered, double share) => ordered.Length == 0 ? default : ordered[(int)((ordered.Length - 1) * share)];
}
