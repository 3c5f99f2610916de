/*
 * Holds plain data about date ranges and repeating check-ins: the range itself, a player's
 * progress in it, and the time left after a check-in.
 */
namespace Nimbo;

/// <summary>By default, lasts one month from now, in local time.</summary>
public sealed class Period
{
    public DateTime Start = Game.Current.Clock.LocalNow;
    /// <summary>
    /// AddMonths keeps to the length of the target month, so a period created on January 31 ends on
    /// the last day of February.
    /// </summary>
    public DateTime End = Game.Current.Clock.LocalNow.AddMonths(1);
}

/// <summary>A player's progress in a repeating check-in.</summary>
public sealed class PeriodState
{
    public string PeriodID = "";
    public DatePeriod Period;
    public bool CheckinAvailable;
    public int TotalPassedPeriod;
    public int CheckinIndex;
    public int SecondsToNextCheckin;
    public bool HasAnyCheckin;
    public DateTime? NextCheckIn;
    public string? RawData;

    /// <summary>
    /// The state before any check-in: one is available at once, and the counters stay at zero.
    /// </summary>
    public static PeriodState GetDefault(string periodID, DatePeriod period) =>
        new()
        {
            PeriodID = periodID,
            Period = period,
            CheckinAvailable = true,
        };
}

public sealed class FunctionCheckInResult
{
    public int SecondsToNextCheckIn;
    public DateTime? DateOfNextCheckIn;
}
