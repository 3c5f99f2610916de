using Nimbo;

namespace ZarnServices;

/// <summary>Days, weeks and so on as the player's own clock counts them.</summary>
public sealed class PlayerTime
{
    sealed class Zone
    {
        public int Offset;
    }

    const string StateName = "zone";
    const int MondayOfFirstWeek = -3;
    const int MostDaysAhead = 2;
    static readonly int FurthestZone = (int)TimeSpan.FromHours(14).TotalMilliseconds;

    readonly TimeSpan offset;
    readonly DateTime today;

    PlayerTime(DateTime now, int offsetMilliseconds)
    {
        offset = TimeSpan.FromMilliseconds(offsetMilliseconds);
        today = (now + offset).Date;
    }

    /// <summary>In the zone that the player named last: some calls say none.</summary>
    public static PlayerTime Of(PlayerCall call) => new(call.Now, call.State<Zone>(StateName).Offset);

    /// <summary>The service's own, for what belongs to players of many zones: nobody's sign-in moves it.</summary>
    public static PlayerTime OfAll(PlayerCall call) => new(call.Now, 0);

    /// <param name="zoneOffset">Milliseconds from UTC.</param>
    public static PlayerTime Of(PlayerCall call, int zoneOffset)
    {
        zoneOffset = Math.Clamp(zoneOffset, -FurthestZone, FurthestZone);
        if (call.State<Zone>(StateName).Offset != zoneOffset)
            call.SaveState(StateName, new Zone { Offset = zoneOffset });
        return new(call.Now, zoneOffset);
    }

    /// <summary>From UTC to the player's time.</summary>
    public TimeSpan Offset => offset;

    /// <summary>Grows by 1 at the player's midnight.</summary>
    public int Day => (today - DateTime.UnixEpoch).Days;

    /// <summary>Grows by 1 with each new period; weeks begin on Monday.</summary>
    public int NumberOf(DatePeriod period) =>
        period switch
        {
            DatePeriod.Day => Day,
            DatePeriod.Week => (Day - MondayOfFirstWeek) / 7,
            DatePeriod.Month => today.Year * 12 + today.Month,
            DatePeriod.Year => today.Year,
            _ => 0,
        };

    /// <summary>
    /// A kept period that lies in the future comes from a wrong clock: it counts as the present one, or the player would
    /// be locked out until then. Two days are travelling. True when it was changed.
    /// </summary>
    public bool PullBack(ref int kept, DatePeriod period)
    {
        if (kept <= new PlayerTime(today.AddDays(MostDaysAhead), 0).NumberOf(period))
            return false;
        kept = NumberOf(period);
        return true;
    }

    /// <summary>The week of any moment in local time.</summary>
    internal static int WeekOf(DateTime local) => new PlayerTime(local, 0).NumberOf(DatePeriod.Week);

    /// <summary>UTC; null for a period without an end.</summary>
    public DateTime? EndOf(DatePeriod period) =>
        period switch
        {
            DatePeriod.Day => Midnight(1),
            DatePeriod.Week => Midnight(7 - (Day - MondayOfFirstWeek) % 7),
            DatePeriod.Month => DateTime.SpecifyKind(new DateTime(today.Year, today.Month, 1).AddMonths(1) - offset, DateTimeKind.Utc),
            DatePeriod.Year => DateTime.SpecifyKind(new DateTime(today.Year + 1, 1, 1) - offset, DateTimeKind.Utc),
            _ => null,
        };

    /// <summary>The UTC instant at which the player's day begins, so many days from today.</summary>
    public DateTime Midnight(int days) => DateTime.SpecifyKind(today.AddDays(days) - offset, DateTimeKind.Utc);
}
