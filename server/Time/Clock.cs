using System.Diagnostics;

namespace Ostrevalde.Server.Time;

/// <summary>How the world's time stands to the computer's.</summary>
/// <param name="Shift">How much later it is in the world.</param>
/// <param name="SetBack">How far somebody has last set the computer's clock back, and not yet forward again.</param>
/// <param name="FirstShift">The shift before anybody did so.</param>
public sealed record Reading(DateTime Time, TimeSpan Shift = default, TimeSpan SetBack = default,
    TimeSpan FirstShift = default);

/// <summary>
/// The only place where the server learns the time. It follows the computer's clock forward; when somebody sets that back,
/// time goes on as it passes, and setting it right again doesn't count.
/// </summary>
public class Clock
{
    // Computers correct themselves by less than that all the time.
    static readonly TimeSpan little = TimeSpan.FromMinutes(1);

    readonly Lock access = new();
    DateTime latest;
    long seenAt;
    TimeSpan shift, setBack, firstShift;

    public DateTime Now => Read().Time;

    public Reading Read()
    {
        lock (access) return new(Look().ToWholeMilliseconds(), shift, setBack, firstShift);
    }

    /// <summary>Adds what has passed since the last reading, which may have been taken by an earlier program.</summary>
    public void GoOn(Reading last)
    {
        lock (access)
        {
            (latest, shift, setBack, firstShift) = last;
            seenAt = Ticks;
        }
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
            if (way > TimeSpan.Zero) Skip(way);
        }
    }

    protected virtual void Skip(TimeSpan time)
    {
        shift += time;
        firstShift += time;
    }

    DateTime Look()
    {
        var ticks = Ticks;
        var passed = latest + Stopwatch.GetElapsedTime(seenAt, ticks);
        seenAt = ticks;
        var computer = Computer;
        var ahead = computer + shift - passed;
        if (ahead < -little)
        {
            if (setBack == TimeSpan.Zero) firstShift = shift;
            shift -= ahead;
            setBack = -ahead;
        }
        else if (setBack > TimeSpan.Zero) LookForRightShift(computer, passed);
        return latest = passed > computer + shift ? passed : computer + shift;
    }

    /// <summary>
    /// When the clock leaps, either so much time has passed, or somebody has set it right, if not to the minute. Whatever leaves
    /// the least time unexplained is taken for true.
    /// </summary>
    void LookForRightShift(DateTime computer, DateTime passed)
    {
        TimeSpan[] shifts = [shift, shift - setBack, firstShift];
        var right = shifts.MinBy(shift => (computer + shift - passed).Duration());
        if (right == shift) return;
        shift = computer + right > passed ? right : passed - computer;
        setBack = shift - firstShift;
    }
}

/// <summary>Stands still until a test moves it.</summary>
public sealed class ManualClock(DateTime start) : Clock
{
    DateTime computer = start;

    public ManualClock() : this(new DateTime(2030, 3, 1, 12, 0, 0, DateTimeKind.Utc)) { }

    protected override DateTime Computer => computer;
    protected override long Ticks => 0;

    protected override void Skip(TimeSpan time) => computer += time;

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
