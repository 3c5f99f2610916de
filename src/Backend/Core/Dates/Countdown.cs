namespace Nimbo;

/// <summary>The time left to a date, as windows show it.</summary>
static class Countdown
{
    /// <summary>Compares instants, whatever zone the date is given in; one without a zone is UTC, as the backend sends them.</summary>
    public static TimeSpan To(DateTime date)
    {
        var clock = Game.Current.Clock;
        var instant =
            date.Kind == DateTimeKind.Local
                ? TimeZoneInfo.ConvertTimeToUtc(DateTime.SpecifyKind(date, DateTimeKind.Unspecified), clock.TimeZone)
                : date;
        return DateTime.SpecifyKind(instant, DateTimeKind.Utc) - clock.UtcNow;
    }

    /// <summary>"6 days", "1 day 03:04:05"; without a whole day only the clock part, and that of a past date without a sign.</summary>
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
