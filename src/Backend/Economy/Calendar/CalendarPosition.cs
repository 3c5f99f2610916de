/*
 * Describes the days of a calendar and builds the day lists of the weekly and monthly templates.
 * Both templates create their days on the first call of GetPositions and return the same list from
 * then on, so changes to it stay in the template.
 */
namespace Nimbo;

/// <summary>One day of a calendar.</summary>
public sealed class CalendarPosition
{
    public int Position;
    public bool Active;
    public bool Rewarded;
    public bool Missed;
    public bool CanBeRewarded;
    public RewardObject? Reward;
    public ProfileEventContainer? Events;

    /// <summary>
    /// Days count from 0 and match their place in the list: 7 days get the positions 0 to 6.
    /// </summary>
    internal static List<CalendarPosition> CreateDays(int days) =>
        [.. Enumerable.Range(0, days).Select(day => new CalendarPosition { Position = day })];
}

public sealed class CalendarWeekTemplate
{
    public int DaysInWeek = 7;
    public List<CalendarPosition>? Position;

    /// <summary>
    /// DaysInWeek matters only until the list exists. Changing it later doesn't resize the week.
    /// </summary>
    public List<CalendarPosition> GetPositions() => Position ??= CalendarPosition.CreateDays(DaysInWeek);
}

public sealed class CalendarMonthTemplate
{
    public int MonthInYear = 12;
    public List<List<CalendarPosition>>? Positions;

    /// <summary>Returns the days of a month. February's length depends on the year in which this was first called.</summary>
    public List<CalendarPosition> GetPositions(int monthIndex)
    {
        // More than 12 months are never offered, because DaysInMonth accepts only 1 to 12. With
        // MonthInYear at 14, the valid indexes are still 0 to 11.
        if (monthIndex < 0 || monthIndex >= Math.Min(MonthInYear, 12))
            throw new ArgumentOutOfRangeException(nameof(monthIndex), monthIndex, "The calendar doesn't have that month.");
        // Creates all months at once. The range counts from 1 and the list from 0, so month 2,
        // February, ends up at index 1.
        Positions ??=
        [
            .. Enumerable
                .Range(1, Math.Min(MonthInYear, 12))
                .Select(month => CalendarPosition.CreateDays(DateTime.DaysInMonth(Game.Current.Clock.UtcNow.Year, month))),
        ];
        return Positions[monthIndex];
    }
}
