namespace Ostrevalde.Server.Time;

/// <summary>The day of the game begins at 08:00 UTC, for everything that counts by days.</summary>
static class Resets
{
    static readonly TimeSpan hour = TimeSpan.FromHours(8);

    public static DateTime LastDaily(DateTime now) => (now - hour).Date + hour;

    public static DateTime NextDaily(DateTime now) => LastDaily(now).AddDays(1);

    public static DateTime LastWeekly(DateTime now)
    {
        var today = LastDaily(now);
        return today.AddDays(-((today.DayOfWeek - DayOfWeek.Monday + 7) % 7));
    }

    public static DateTime NextWeekly(DateTime now) => LastWeekly(now).AddDays(7);
}
