namespace Ostrevalde.Server.Http;

/// <summary>Milliseconds from a request's arrival until its answer has left, for the latest requests.</summary>
public sealed class AnswerTimes
{
    const int Kept = 10_000;

    readonly Lock access = new();
    readonly Queue<double> reading = [], writing = [];

    internal void Add(bool onlyLooks, double milliseconds)
    {
        lock (access)
        {
            var times = onlyLooks ? reading : writing;
            if (times.Count == Kept) times.Dequeue();
            times.Enqueue(milliseconds);
        }
    }

    public override string ToString()
    {
        lock (access) return $"reading {Median(reading)}, writing {Median(writing)}";
    }

    static string Median(Queue<double> times) =>
        times.Count == 0 ? "nothing" : $"{times.Order().ElementAt(times.Count / 2):0.00} ms (median of {times.Count})";
}
