using Nimbo;

namespace ZarnServices;

[CloudFunctions]
static class CalendarFunctions
{
    public static FunctionAllCalendarsResult GetAllCalendars(PlayerCall call, FunctionCalendarRequest body) =>
        new() { Instances = [.. PlayerCalendar.All(call, PlayerTime.Of(call, body.TimeZone)).Select(calendar => calendar.Show())] };

    public static FunctionBadgeResult GetCalendarBadge(PlayerCall call, FunctionCalendarRequest body) =>
        new() { Count = PlayerCalendar.All(call, PlayerTime.Of(call, body.TimeZone)).Sum(calendar => calendar.Show().BadgeCount) };

    public static CalendarInstance GetCalendar(PlayerCall call, FunctionCalendarRequest body) => Open(call, body).Show();

    public static FunctionPickupCalendarRewardResult PickupCalendarReward(PlayerCall call, FunctionCalendarRewardRequest body) =>
        Open(call, body).Collect(body.Index);

    public static FunctionCalendarPurchaseValidationResult PreCalendarPurchaseProccess(PlayerCall call, FunctionCalendarRequest body) =>
        new() { Price = Open(call, body).CheckPurchase() };

    public static CalendarInstance ResetCalendar(PlayerCall call, FunctionCalendarRequest body)
    {
        var calendar = Open(call, body);
        calendar.Reset();
        return calendar.Show();
    }

    [InternalOnly]
    public static CalendarInstance GrantCalendar(PlayerCall call, FunctionCalendarRequest body)
    {
        var calendar = Open(call, body);
        calendar.Begin();
        return calendar.Show();
    }

    static PlayerCalendar Open(PlayerCall call, FunctionCalendarRequest body) =>
        PlayerCalendar.Open(call, body.CalendarID, PlayerTime.Of(call, body.TimeZone));
}
