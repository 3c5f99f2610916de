/*
 * Runs the calendar operations for the current profile and passes the backend's answers to
 * callbacks and signals. Simple operations make one FabCalendar call and copy its answer into a
 * result. Picking up a reward also applies the reward locally. Buying is a chain of validation,
 * payment and a fresh read of the calendar, in which each step starts only after the one before it
 * succeeded. Init must have run before any operation, since it fetches the other modules.
 */
namespace Nimbo;

/// <inheritdoc cref="ICalendar"/>
public sealed class NimboCalendarModule : NimboModule, ICalendar
{
    /// <summary>
    /// Init sets these three, so they are null until then.
    /// </summary>
    IProfile Profile = null!;
    FabCalendar FabCalendar = null!;
    INimboInAppPurchase InAppPurchase = null!;

    public Signal<GrantRewardResult?> OnRewardCollected { get; } = new();
    public Signal<CalendarInstance> OnCalendarReseted { get; } = new();
    public Signal<CalendarInstance> OnCalendarGranted { get; } = new();
    public Signal<CalendarInstance> OnCalendarPurchased { get; } = new();

    protected override void Init()
    {
        Profile = Get<NimboProfileModule>();
        FabCalendar = FabExecuter.Get<FabCalendar>();
        InAppPurchase = Get<NimboInAppPurchaseModule>();
    }

    /// <summary>
    /// The profile ID is read at the time of the call, not kept from Init.
    /// </summary>
    public void GetAllAvailableCalendars(Action<NimboGetAllCalendarsResult>? result) =>
        FabCalendar.GetAllAvailableCalendars(Profile.ProfileID).Report(result, (answer, r) => r.Instances = answer.Instances);

    public void GetCalendarByID(string calendarID, Action<NimboGetCalendarResult>? result) =>
        FabCalendar.GetCalendarByID(Profile.ProfileID, calendarID).Report(result, (calendar, r) => r.Calendar = calendar);

    public void GetCalendarBadge(Action<NimboBadgeResult>? result) =>
        FabCalendar.GetCalendarBadge(Profile.ProfileID).Report(result, (answer, r) => r.Count = answer.Count);

    public void ResetCalendar(string calendarID, Action<NimboResetCalendarResult>? result) =>
        FabCalendar
            .ResetCalendar(Profile.ProfileID, calendarID)
            .Report(result, (calendar, r) =>
            {
                // Raised while the result is still being filled, so listeners get the calendar as
                // the argument before the caller's callback runs.
                OnCalendarReseted.Raise(calendar);
                r.NewCalendar = calendar;
            });

    public void GrantCalendar(string calendarID, Action<NimboGrantCalendarResult>? result) =>
        FabCalendar
            .GrantCalendar(Profile.ProfileID, calendarID)
            .Report(result, (calendar, r) =>
            {
                // As with a reset, listeners hear of the calendar before the caller does.
                OnCalendarGranted.Raise(calendar);
                r.NewCalendar = calendar;
            });

    public void PickupReward(string calendarID, int positionIndex, Action<NimboPickupCalendarReward>? result) =>
        FabCalendar
            .PickupReward(Profile.ProfileID, calendarID, positionIndex)
            .Report(
                result,
                (answer, r) =>
                {
                    // An answer can come without an original reward. There is nothing to apply
                    // then, but the result is still filled.
                    if (answer.RewardResult?.OriginReward is not null)
                        GrantedRewards.Apply(answer.RewardResult);
                    // The answer holds only the collected day. A calendar that the caller already
                    // has isn't changed here, so the caller has to put this day into it, for
                    // example with UpdatePosition.
                    r.UpdatedPosition = answer.UpdatedPosition;
                    r.RewardResult = answer.RewardResult;
                },
                r => OnRewardCollected.Raise(r.RewardResult)
            );

    // ---- Purchases ----

    public void PurchaseCalendar(string calendarID, Action<NimboPurchaseCalendarResult>? result)
    {
        // Shared by the validation and the payment, so a failure in either reaches the caller in
        // the same form.
        void Fail(NimboError? error) => result?.Invoke(new() { Error = error });

        FabCalendar
            .PrePurchaseValidation(Profile.ProfileID, calendarID)
            .Send(
                validation =>
                {
                    // The price comes from the backend's validation and not from the caller.
                    // Without one there is nothing to send to the payment, so the purchase ends
                    // here.
                    if (validation.Price is not { } price)
                    {
                        Fail(new() { NimboCode = ErrorCode.ITEM_NOT_FOUND, Message = $"The calendar \"{calendarID}\" has no price." });
                        return;
                    }
                    // Once it's paid for, the calendar belongs to the player, even if its data can't be read right now.
                    FabCalendar
                        .PurchaseCalendar(calendarID, price.CurrencyID, price.CurrencyValue)
                        .Send(_ => GetCalendarByID(calendarID, read =>
                                {
                                    // Happens whether or not the calendar could be read, because
                                    // the currency has been spent in both cases.
                                    Get<NimboCurrencyModule>().ChangeRequest(price.CurrencyID);
                                    // The signal needs a calendar, so listeners aren't told if the
                                    // read gave none. The caller still gets a success, with
                                    // PurchasedInstance null.
                                    if (read.Calendar is { } calendar)
                                        OnCalendarPurchased.Raise(calendar);
                                    result?.Invoke(
                                        new()
                                        {
                                            IsSuccess = true,
                                            PurchasedInstance = read.Calendar,
                                            PriceCode = price.CurrencyID,
                                            PriceValue = price.CurrencyValue,
                                        }
                                    );
                                }), Fail);
                },
                Fail
            );
    }

    /// <summary>Always fails, because <see cref="INimboInAppPurchase"/> is switched off.</summary>
    public void PurchaseCalendarWithRM(string calendarID, Action<NimboPurchaseCalendarWithRMResult>? result)
    {
        // Serves all three steps: validation, in-app purchase and the read that follows.
        void Fail(NimboError? error) => result?.Invoke(new() { Error = error });

        // Only the success of the validation matters here. Its price is ignored, as the in-app
        // purchase is given just the item and the catalog.
        FabCalendar
            .PrePurchaseValidation(Profile.ProfileID, calendarID)
            .Send(_ => InAppPurchase.PurchaseItem(calendarID, FabCalendar.Catalog, purchase =>
                    {
                        // Checked before the calendar is read, so a failed purchase raises no
                        // signal.
                        if (purchase.Error is { } error)
                        {
                            Fail(error);
                            return;
                        }
                        GetCalendarByID(calendarID, read =>
                        {
                            // Differs from PurchaseCalendar: without a calendar, the caller gets
                            // the error of the read and no signal is raised.
                            if (read.Calendar is not { } calendar)
                            {
                                Fail(read.Error);
                                return;
                            }
                            OnCalendarPurchased.Raise(calendar);
                            result?.Invoke(
                                new()
                                {
                                    IsSuccess = true,
                                    PurchasedInstance = calendar,
                                    TransactionID = purchase.TransactionID,
                                }
                            );
                        });
                    }), Fail);
    }
}
