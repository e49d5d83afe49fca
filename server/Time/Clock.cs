namespace Ostrevalde.Server.Time;

/// <summary>The only place where the server learns the time: the computer's clock, moved forward on demand, never back.</summary>
public class Clock
{
    readonly Lock access = new();
    DateTime latest;
    TimeSpan shift;

    public DateTime Now
    {
        get { lock (access) return latest = Later(latest, (Computer + shift).ToWholeMilliseconds()); }
    }

    protected virtual DateTime Computer => TimeProvider.System.GetUtcNow().UtcDateTime;

    /// <summary>Whether time passes by itself, so that a timer has to wake the world.</summary>
    public virtual bool Runs => true;

    public void MoveTo(DateTime date)
    {
        lock (access)
        {
            // The part of a millisecond that nobody sees is kept, or many small steps would lose time.
            var exact = Later(latest, Computer + shift);
            var way = date - exact.ToWholeMilliseconds();
            if (way > TimeSpan.Zero) shift = exact + way - Computer;
        }
    }

    static DateTime Later(DateTime one, DateTime other) => one > other ? one : other;
}

/// <summary>Stands still until a test moves it.</summary>
public sealed class ManualClock(DateTime start) : Clock
{
    public ManualClock() : this(new DateTime(2030, 3, 1, 12, 0, 0, DateTimeKind.Utc)) { }

    protected override DateTime Computer => start;

    public override bool Runs => false;
}

static class Dates
{
    /// <summary>Documents and answers keep milliseconds. A finer date would differ from itself after a restart.</summary>
    public static DateTime ToWholeMilliseconds(this DateTime date) => new(date.Ticks - date.Ticks % TimeSpan.TicksPerMillisecond, DateTimeKind.Utc);

    public static long ToUnixMilliseconds(this DateTime date) => (date - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;
}
