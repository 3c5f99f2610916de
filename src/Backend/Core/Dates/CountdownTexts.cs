namespace Nimbo;

// What each window says about the time left.

public static class BattlePassUtils
{
    public static string GetFrameTimeLabel(DateTime endDate) => Countdown.Text(endDate);
    public static string GetRewardLimitLabel(DateTime date) => "Available in " + Countdown.Text(date);
}

public static class EventsUtils
{
    const string Format = @"dd\D\:hh\:mm\:ss";

    public static string GetEndDateNotification(DateTime endDate) => "Event end in " + Countdown.To(endDate).ToString(Format);
    public static string GetNextDateNotification(DateTime nextDate) => "Event start in " + Countdown.To(nextDate).ToString(Format);
}

public static class LootboxUtils
{
    public static string GetNextDateNotification(DateTime nextDate) => Countdown.To(nextDate).ToString(@"dd\:hh\:mm\:ss");
}
