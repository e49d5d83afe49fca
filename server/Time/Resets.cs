namespace Ostrevalde.Server.Time;

/// <summary>The day of the game begins at 08:00 UTC, for everything that counts by days.</summary>
static class Resets
{
    static readonly TimeSpan hour = TimeSpan.FromHours(8);

    public static DateTime LastDaily(DateTime now) => (now - hour).Date + hour;

    public static DateTime NextDaily(DateTime now) => LastDaily(now).AddDays(1);

    public static DateTime NextWeekly(DateTime now)
    {
        var next = NextDaily(now);
        return next.AddDays((DayOfWeek.Monday - next.DayOfWeek + 7) % 7);
    }
}
