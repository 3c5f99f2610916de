namespace Nimbo;

/// <summary>Time left until a date, as shown in windows.</summary>
static class Countdown
{
    /// <summary>Accepts a date in local time or UTC. A date without a time zone is in UTC, as sent by the backend.</summary>
    public static TimeSpan To(DateTime date)
    {
        var clock = Game.Current.Clock;
        var instant =
            date.Kind == DateTimeKind.Local
                ? TimeZoneInfo.ConvertTimeToUtc(DateTime.SpecifyKind(date, DateTimeKind.Unspecified), clock.TimeZone)
                : date;
        return DateTime.SpecifyKind(instant, DateTimeKind.Utc) - clock.UtcNow;
    }

    /// <summary>
    /// Returns the number of days, rounded, like "2 days". If it's less than a day, returns the time, like "03:04:05", without a sign for
    /// past dates.
    /// </summary>
    public static Phrase Text(DateTime date)
    {
        var left = To(date);
        if (left.TotalDays < 1)
            return new("{0}", left.ToString(@"hh\:mm\:ss"));
        var days = (int)Math.Round(left.TotalDays);
        return days == 1 ? "1 day" : new Phrase("{0} days", days);
    }
}
