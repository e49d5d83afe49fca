using System.Diagnostics;

namespace Ostrevalde.Server.Time;

/// <summary>
/// The only place where the server learns the time. It follows the computer's clock
/// forward; when somebody sets that back, time goes on as it passes.
/// </summary>
public class Clock
{
    readonly Lock access = new();
    DateTime latest;
    long seenAt;
    TimeSpan shift;

    public DateTime Now
    {
        get { lock (access) return Look().ToWholeMilliseconds(); }
    }

    protected virtual DateTime Computer => TimeProvider.System.GetUtcNow().UtcDateTime;

    /// <summary>Counts on whatever anybody sets.</summary>
    protected virtual long Ticks => Stopwatch.GetTimestamp();

    /// <summary>Whether time passes by itself, so that a timer has to wake the world.</summary>
    public virtual bool Runs => true;

    public void MoveTo(DateTime date)
    {
        lock (access)
        {
            // The part of a millisecond that nobody sees is kept, or many small steps would lose time.
            var way = date - Look().ToWholeMilliseconds();
            if (way <= TimeSpan.Zero) return;
            latest += way;
            shift = latest - Computer;
        }
    }

    DateTime Look()
    {
        var ticks = Ticks;
        var passed = latest == default ? default : latest + Stopwatch.GetElapsedTime(seenAt, ticks);
        seenAt = ticks;
        var computer = Computer + shift;
        return latest = passed > computer ? passed : computer;
    }
}

/// <summary>Stands still until a test moves it.</summary>
public sealed class ManualClock(DateTime start) : Clock
{
    public ManualClock() : this(new DateTime(2030, 3, 1, 12, 0, 0, DateTimeKind.Utc)) { }

    protected override DateTime Computer => start;
    protected override long Ticks => 0;

    public override bool Runs => false;
}

static class Dates
{
    /// <summary>Documents and answers keep milliseconds. A finer date would differ from itself after a restart.</summary>
    public static DateTime ToWholeMilliseconds(this DateTime date) =>
        new(date.Ticks - date.Ticks % TimeSpan.TicksPerMillisecond, DateTimeKind.Utc);

    public static long ToUnixMilliseconds(this DateTime date) =>
        (date - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;
}
