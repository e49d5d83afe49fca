using Ostrevalde.Rules;
using System.Globalization;
namespace Ostrevalde.Client;

/// <summary>Dates and the server's milliseconds since 1970. Rounded halves go to the even neighbour.</summary>
public static class DateTimeUtils
{
    public static long GetTimestamp(DateTime dateUtc) => (dateUtc - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;
    public static DateTime GetDateFromTimestamp(long unixTimestamp) =>
        DateTime.UnixEpoch.AddTicks(unixTimestamp * TimeSpan.TicksPerMillisecond);

    public static int GetSecondsBetweenDates(DateTime dt1, DateTime dt2, int minValue = int.MinValue) =>
        Math.Max(Numbers.SecondsBetween(dt1, dt2), minValue);
    public static int GetMillisBetweenDates(DateTime dt1, DateTime dt2, int minValue = int.MinValue) =>
        Math.Max(RoundToInt((dt2 - dt1).TotalMilliseconds), minValue);
    public static int RoundToInt(double val) => Numbers.HalfEven(val);

    /// <summary>How much of the way from one date to another has passed, from 0 to 1.</summary>
    public static float InverseLerp(DateTime a, DateTime b, DateTime value) =>
        a == b ? 0 : (float)Math.Clamp((value - a) / (b - a), 0, 1);

    public static DateTime Min(DateTime dt1, DateTime dt2) => dt2 < dt1 ? dt2 : dt1;
    public static DateTime Max(DateTime dt1, DateTime dt2) => dt1 > dt2 ? dt1 : dt2;

    public static int GetMidnightsBetweenDates(DateTime date1, DateTime date2) => (date2.Date - date1.Date).Days;
    public static int GetSecondsUntilMidnight(DateTime date) => (int)(date.Date.AddDays(1) - date).TotalSeconds;

    public static DateTime? ParseDate(string? dateString) =>
        DateTime.TryParse(dateString, CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date) ? date : null;

    public static string GetServerDateString(DateTime dateTime) =>
        dateTime.ToString("s", CultureInfo.InvariantCulture) + "Z";
}

public static class TimestampExtensions
{
    public static long ToTimestamp(this DateTime dt) => DateTimeUtils.GetTimestamp(dt);
    public static DateTime ToDateTime(this long timestamp) => DateTimeUtils.GetDateFromTimestamp(timestamp);
    public static DateTime ToDateTime(this ulong timestamp) => DateTimeUtils.GetDateFromTimestamp((long)timestamp);

    /// <summary>For people who look for a fault.</summary>
    public static string ToPreciseString(this DateTime date) =>
        date.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture);
}
