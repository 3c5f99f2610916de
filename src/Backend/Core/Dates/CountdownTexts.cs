namespace Nimbo;

// Texts for the remaining time, as shown in windows.

public static class BattlePassUtils
{
    public static Phrase GetFrameTimeLabel(DateTime endDate) => Countdown.Text(endDate);

    public static Phrase GetRewardLimitLabel(DateTime date) => new("Available in {0}", Countdown.Text(date));
}

public static class EventsUtils
{
    public static Phrase GetEndDateNotification(DateTime endDate) => new("Event end in {0}", Countdown.Text(endDate));

    public static Phrase GetNextDateNotification(DateTime nextDate) => new("Event start in {0}", Countdown.Text(nextDate));
}

public static class LootboxUtils
{
    public static Phrase GetNextDateNotification(DateTime nextDate) => Countdown.Text(nextDate);
}
