using System.Globalization;

namespace Nimbo;

public static class DateUtils
{
    const int MillisecondsPerHour = 3_600_000;

    /// <summary>Offset of the player's time zone from UTC, in milliseconds. The backend uses it to determine days and resets.</summary>
    public static int GetZoneOffset() => (int)Game.Current.Clock.TimeZone.GetUtcOffset(Game.Current.Clock.UtcNow).TotalMilliseconds;

    public static DateTime ConvertFromUnixTimestamp(long milliseconds) => new DateTime(1970, 1, 1).AddMilliseconds(milliseconds);

    /// <summary>Returns the date in local time. A text without a time zone is in UTC.</summary>
    public static DateTime GetDateFromString(string text) =>
        TimeZoneInfo.ConvertTimeFromUtc(
            DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal),
            Game.Current.Clock.TimeZone
        );

    /// <summary>Formats a date of the service in the player's time zone.</summary>
    public static string ToLocalText(DateTime utc) =>
        TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(utc, DateTimeKind.Utc), Game.Current.Clock.TimeZone).Localized();

    public static int TimestampToHours(int milliseconds) => milliseconds / MillisecondsPerHour;

    public static int HoursToMiliseconds(int hours) => hours * MillisecondsPerHour;

    /// <summary>Returns 0 for a custom duration.</summary>
    public static int TournamentDateToHours(TournamentDate date) =>
        date switch
        {
            TournamentDate.Hourly => 1,
            TournamentDate.Daily => 24,
            TournamentDate.Weekly => 7 * 24,
            TournamentDate.Monthly => 30 * 24,
            TournamentDate.Yearly => 365 * 24,
            _ => 0,
        };

    public static long ToutnamentDateMiliseconds(TournamentDate date) => (long)TournamentDateToHours(date) * MillisecondsPerHour;
}
