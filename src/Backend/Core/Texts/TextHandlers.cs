namespace Nimbo;

// The short texts of the layer's windows, by feature.

public static class AchievementsTXTHandler
{
    public static string GetLockText(int level, IntFilter filter) => filter switch
    {
        IntFilter.EQUAL_OR_GREATER => $"Achievement is available at the level {level}",
        IntFilter.EQUAL => $"Achievements only available at level {level}",
        IntFilter.EQUAL_OR_LESS => $"Achievements available for level {level} or below",
        _ => "",
    };
}

public static class TasksTXTHandler
{
    public static string GetLockText(int level, IntFilter filter) => filter switch
    {
        IntFilter.EQUAL_OR_GREATER => $"Task is available at the level {level}",
        IntFilter.EQUAL => $"Task only available at level {level}",
        IntFilter.EQUAL_OR_LESS => $"Task available for level {level} or below",
        _ => "",
    };

    public static string GetNextResetDateNotification(DateTime resetDate) => "End in " + Countdown.Text(resetDate);
    public static string GetNextResetUTCDateNotification(DateTime resetDate) => "End in " + Countdown.Text(resetDate);
}

public static class AuthTXTHandler
{
    public static string GetRecoveryMessage(string email) => $"Compilation instructions sent by mail <color=black>{email}</color>";
}

public static class BattlePassTXTHandler
{
    public static string GetBankSlotTitle(int bankLevelIndex) => $"Available at {bankLevelIndex}";
}

public static class CalendarTXTHandler
{
    public static string GetPositionText(CalendarPosition position) => $"Day {position.Position + 1}";
    public static string GetNotification(CalendarInstance calendar) => calendar is { IsAvailable: true, EndDate: { } end }
        ? Countdown.Text(end) : "Not Available";
}

public static class ItemTXTHandler
{
    public static string GetUpgradeTitle(int nextLevelIndex, bool isMax) => isMax ? "Max level reached!"
        : $"Next upgrade level - {nextLevelIndex}";
}

public static class LeaderboardTXTHandler
{
    public static string GetVersionText(int version) => $"Version : {version}";
    public static string GetNextResetNotification(DateTime resetDate) => Countdown.To(resetDate) <= TimeSpan.Zero ? "00:00:00"
        : "End in " + Countdown.Text(resetDate);
}

public static class ProfileTXTHandler
{
    public static string GetAvatarLockText(int lockLevel) => $"avatar available at level {lockLevel}";

    /// <summary>In the largest unit that there is one of; empty for less than a minute.</summary>
    public static string GetLastOnlineNotification(TimeSpan span) =>
        ((int)span.TotalDays, (int)span.TotalHours, (int)span.TotalMinutes) switch
    {
        ( > 0 and var days, _, _) => $"Last seen {days}d ago",
        (_, > 0 and var hours, _) => $"Last seen {hours}h ago",
        (_, _, > 0 and var minutes) => $"Last seen {minutes}m ago",
        _ => "",
    };
}

public static class StoreTXTHandler
{
    public static string GetLimitationNotification(DatePeriod period, int left) => period switch
    {
        DatePeriod.Day => "Available today : ",
        DatePeriod.Week => "Available this week : ",
        DatePeriod.Month => "Available this month : ",
        DatePeriod.Year => "Available this year : ",
        DatePeriod.AllTime => "Available all the time : ",
        _ => "",
    } + left;

    public static string GetNextResetLimitNotification(DateTime resetDate, DatePeriod period) => period == DatePeriod.AllTime
        ? "Not available" : "Available in " + Countdown.Text(resetDate);
}

public static class TournamnetTXTHandler
{
    public static string GetPlaceText(int position) => $"You finished in {position} place";
}
