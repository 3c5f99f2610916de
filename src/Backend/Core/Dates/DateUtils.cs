using System.Globalization;

namespace Nimbo;

public static class DateUtils
{
    const int MillisecondsPerHour = 3_600_000;

    /// <summary>Milliseconds from UTC to the player's time; the backend works out days and resets with it.</summary>
    public static int GetZoneOffset() => (int)Game.Current.Clock.TimeZone.GetUtcOffset(Game.Current.Clock.UtcNow).TotalMilliseconds;

    public static DateTime ConvertFromUnixTimestamp(long milliseconds) => new DateTime(1970, 1, 1).AddMilliseconds(milliseconds);

    /// <summary>In local time; a text without a zone counts as UTC.</summary>
    public static DateTime GetDateFromString(string text) =>
        TimeZoneInfo.ConvertTimeFromUtc(
            DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal),
            Game.Current.Clock.TimeZone
        );

    /// <summary>A date of the service as the player's own clock and calendar show it.</summary>
    public static string ToLocalText(DateTime utc) =>
        TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(utc, DateTimeKind.Utc), Game.Current.Clock.TimeZone).Written();

    public static int TimestampToHours(int milliseconds) => milliseconds / MillisecondsPerHour;

    public static int HoursToMiliseconds(int hours) => hours * MillisecondsPerHour;

    /// <summary>0 for a length of its own.</summary>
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
