/*
 * Turns calendar operations into backend calls, which do nothing for the player until the caller
 * sends or reports them. Nearly everything goes to an Azure function with the profile, the
 * calendar and the player's time zone. Only the payment with virtual currency goes straight to the
 * PlayFab client API.
 */
namespace Nimbo;

/// <summary>Creates the requests about reward calendars.</summary>
public sealed class FabCalendar : FabExecuter
{
    /// <summary>
    /// Also passed to the in-app purchase, so both ways of buying look for the calendar in the same
    /// catalog.
    /// </summary>
    public const string Catalog = "NimboCalendar";

    public BackendCall<FunctionAllCalendarsResult> GetAllAvailableCalendars(string profileID) =>
        BackendCall.ToFunction<FunctionAllCalendarsResult>(AzureFunctions.GetAllCalendars, Request(profileID));

    public BackendCall<CalendarInstance> GetCalendarByID(string profileID, string calendarID) =>
        BackendCall.ToFunction<CalendarInstance>(AzureFunctions.GetCalendar, Request(profileID, calendarID));

    public BackendCall<CalendarInstance> ResetCalendar(string profileID, string calendarID) =>
        BackendCall.ToFunction<CalendarInstance>(AzureFunctions.ResetCalendar, Request(profileID, calendarID));

    public BackendCall<CalendarInstance> GrantCalendar(string profileID, string calendarID) =>
        BackendCall.ToFunction<CalendarInstance>(AzureFunctions.GrantCalendar, Request(profileID, calendarID));

    public BackendCall<FunctionBadgeResult> GetCalendarBadge(string profileID) =>
        BackendCall.ToFunction<FunctionBadgeResult>(AzureFunctions.GetCalendarBadge, Request(profileID));

    /// <summary>
    /// Builds its own request instead of using the shared helper, because only this function needs
    /// the index of a day.
    /// </summary>
    public BackendCall<FunctionPickupCalendarRewardResult> PickupReward(string profileID, string calendarID, int index) =>
        BackendCall.ToFunction<FunctionPickupCalendarRewardResult>(
            AzureFunctions.PickupCalendarReward,
            new FunctionCalendarRewardRequest
            {
                ProfileID = profileID,
                CalendarID = calendarID,
                Index = index,
                TimeZone = DateUtils.GetZoneOffset(),
            }
        );

    /// <summary>
    /// Its answer holds the price that PurchaseCalendar needs, so this call comes first.
    /// </summary>
    public BackendCall<FunctionCalendarPurchaseValidationResult> PrePurchaseValidation(string profileID, string calendarID) =>
        BackendCall.ToFunction<FunctionCalendarPurchaseValidationResult>(
            AzureFunctions.PreCalendarPurchaseProccess,
            Request(profileID, calendarID)
        );

    /// <summary>
    /// PlayFab rejects the purchase if the currency and price don't match the catalog, so pass on
    /// the values from the validation unchanged.
    /// </summary>
    public BackendCall<PurchaseItemResult> PurchaseCalendar(string calendarID, string currencyCode, int currencyValue) =>
        BackendCall.ToClient<PurchaseItemRequest, PurchaseItemResult>(
            PlayFabClientAPI.PurchaseItem,
            new()
            {
                ItemId = calendarID,
                VirtualCurrency = currencyCode,
                Price = currencyValue,
                CatalogVersion = Catalog,
            }
        );

    /// <summary>
    /// Reads the zone offset anew for each request, so a player who travels or changes the clock's
    /// zone sends the current one.
    /// </summary>
    static FunctionCalendarRequest Request(string profileID, string calendarID = "") =>
        new()
        {
            ProfileID = profileID,
            CalendarID = calendarID,
            TimeZone = DateUtils.GetZoneOffset(),
        };
}
