/*
 * Lets the game read, collect, reset, grant and buy the player's calendars. Answers arrive in an
 * optional callback, while the signals inform listeners that didn't make the call.
 */
namespace Nimbo;

/// <summary>Rewards for coming back each day.</summary>
public interface ICalendar
{
    /// <summary>Raised after the callback.</summary>
    Signal<GrantRewardResult?> OnRewardCollected { get; }
    /// <summary>
    /// Raised before the callback, unlike OnRewardCollected.
    /// </summary>
    Signal<CalendarInstance> OnCalendarReseted { get; }
    /// <summary>
    /// Raised before the callback.
    /// </summary>
    Signal<CalendarInstance> OnCalendarGranted { get; }
    /// <summary>
    /// Raised before the callback, and only if the bought calendar could be read.
    /// </summary>
    Signal<CalendarInstance> OnCalendarPurchased { get; }

    void GetAllAvailableCalendars(Action<NimboGetAllCalendarsResult>? result);
    void GetCalendarByID(string calendarID, Action<NimboGetCalendarResult>? result);
    void PickupReward(string calendarID, int positionIndex, Action<NimboPickupCalendarReward>? result);
    void ResetCalendar(string calendarID, Action<NimboResetCalendarResult>? result);
    void GetCalendarBadge(Action<NimboBadgeResult>? result);
    void GrantCalendar(string calendarID, Action<NimboGrantCalendarResult>? result);
    void PurchaseCalendar(string calendarID, Action<NimboPurchaseCalendarResult>? result);
    void PurchaseCalendarWithRM(string calendarID, Action<NimboPurchaseCalendarWithRMResult>? result);
}
