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
    /// Returns a text like "6 days" or "1 Day 03:04:05". If it's less than a day, returns only the time, without a sign for past dates.
    /// </summary>
    public static Phrase Text(DateTime date)
    {
        var left = To(date);
        var clock = left.ToString(@"hh\:mm\:ss");
        return (int)left.TotalDays switch
        {
            > 1 and var days => new("{0} days", days),
            1 => new("1 Day {0}", clock),
            _ => new("{0}", clock),
        };
    }
}
