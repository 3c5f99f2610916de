namespace Nimbo;

// What each window says about the time left.

public static class BattlePassUtils
{
    public static Phrase GetFrameTimeLabel(DateTime endDate) => Countdown.Text(endDate);
    public static Phrase GetRewardLimitLabel(DateTime date) => new("Available in {0}", Countdown.Text(date));
}

public static class EventsUtils
{
    const string Format = @"dd\D\:hh\:mm\:ss";

    public static Phrase GetEndDateNotification(DateTime endDate) => new("Event end in {0}", Countdown.To(endDate).ToString(Format));
    public static Phrase GetNextDateNotification(DateTime nextDate) => new("Event start in {0}", Countdown.To(nextDate).ToString(Format));
}

public static class LootboxUtils
{
    public static string GetNextDateNotification(DateTime nextDate) => Countdown.To(nextDate).ToString(@"dd\:hh\:mm\:ss");
}
