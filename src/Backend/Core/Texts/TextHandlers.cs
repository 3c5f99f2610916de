namespace Nimbo;

// The short texts of the layer's windows, by feature.

public static class AchievementsTXTHandler
{
    public static Phrase GetLockText(int level, IntFilter filter) =>
        filter switch
        {
            IntFilter.EQUAL_OR_GREATER => new Phrase("Achievement is available at the level {0}", level),
            IntFilter.EQUAL => new Phrase("Achievements only available at level {0}", level),
            IntFilter.EQUAL_OR_LESS => new Phrase("Achievements available for level {0} or below", level),
            _ => "",
        };
}

public static class TasksTXTHandler
{
    public static Phrase GetLockText(int level, IntFilter filter) =>
        filter switch
        {
            IntFilter.EQUAL_OR_GREATER => new Phrase("Task is available at the level {0}", level),
            IntFilter.EQUAL => new Phrase("Task only available at level {0}", level),
            IntFilter.EQUAL_OR_LESS => new Phrase("Task available for level {0} or below", level),
            _ => "",
        };

    public static Phrase GetNextResetDateNotification(DateTime resetDate) => new Phrase("End in {0}", Countdown.Text(resetDate));

    public static Phrase GetNextResetUTCDateNotification(DateTime resetDate) => new Phrase("End in {0}", Countdown.Text(resetDate));
}

public static class AuthTXTHandler
{
    public static Phrase GetRecoveryMessage(string email) =>
        new Phrase("Compilation instructions sent by mail <color=black>{0}</color>", email);
}

public static class BattlePassTXTHandler
{
    public static Phrase GetBankSlotTitle(int bankLevelIndex) => new Phrase("Available at {0}", bankLevelIndex);
}

public static class CalendarTXTHandler
{
    public static Phrase GetPositionText(CalendarPosition position) => new("Day {0}", position.Position + 1);

    public static Phrase GetNotification(CalendarInstance calendar) =>
        calendar is { IsAvailable: true, EndDate: { } end } ? Countdown.Text(end) : "Not Available";
}

public static class ItemTXTHandler
{
    public static Phrase GetUpgradeTitle(int nextLevelIndex, bool isMax) =>
        isMax ? "Max level reached!" : new Phrase("Next upgrade level - {0}", nextLevelIndex);
}

public static class LeaderboardTXTHandler
{
    public static Phrase GetVersionText(int version) => new Phrase("Version : {0}", version);

    public static Phrase GetNextResetNotification(DateTime resetDate) =>
        Countdown.To(resetDate) <= TimeSpan.Zero ? "00:00:00" : new Phrase("End in {0}", Countdown.Text(resetDate));
}

public static class ProfileTXTHandler
{
    public static Phrase GetAvatarLockText(int lockLevel) => new Phrase("avatar available at level {0}", lockLevel);

    /// <summary>Returns an empty text if the status is unknown, or if the player left less than a minute ago.</summary>
    public static Phrase GetOnlineText(OnlineStatusData? status) =>
        status switch
        {
            null => "",
            { IsOnline: true } => "Online",
            _ => GetLastOnlineNotification(status.LastSeenOnline()),
        };

    /// <summary>Returns the time in its largest unit, or an empty text for less than a minute.</summary>
    public static Phrase GetLastOnlineNotification(TimeSpan span) =>
        ((int)span.TotalDays, (int)span.TotalHours, (int)span.TotalMinutes) switch
        {
            (> 0 and var days, _, _) => new Phrase("Last seen {0}d ago", days),
            (_, > 0 and var hours, _) => new Phrase("Last seen {0}h ago", hours),
            (_, _, > 0 and var minutes) => new Phrase("Last seen {0}m ago", minutes),
            _ => "",
        };
}

public static class StoreTXTHandler
{
    public static Phrase GetLimitationNotification(DatePeriod period, int left) =>
        new(
            period switch
            {
                DatePeriod.Day => "Available today : {0}",
                DatePeriod.Week => "Available this week : {0}",
                DatePeriod.Month => "Available this month : {0}",
                DatePeriod.Year => "Available this year : {0}",
                DatePeriod.AllTime => "Available all the time : {0}",
                _ => "{0}",
            },
            left
        );

    public static Phrase GetNextResetLimitNotification(DateTime resetDate, DatePeriod period) =>
        period == DatePeriod.AllTime ? "Not available" : new Phrase("Available in {0}", Countdown.Text(resetDate));
}

public static class TournamnetTXTHandler
{
    public static Phrase GetPlaceText(int position) => new Phrase("You finished in {0} place", position);
}
