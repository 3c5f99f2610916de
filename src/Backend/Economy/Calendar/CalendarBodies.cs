/*
 * Carries calendar data between the game, the backend functions and the callers of the calendar
 * module. FabCalendar sends the request types and receives the function results, from which
 * NimboCalendarModule fills the types derived from NimboBaseResult. CalendarContainer and
 * CalendarProfileMeta create their collections on the first write, so null there means the same as
 * empty.
 */
namespace Nimbo;

// Requests, responses and results of the calendar module.

public class FunctionCalendarRequest : FunctionBaseRequest
{
    /// <summary>
    /// FabCalendar sets this only in requests about one calendar. Those for the whole list and for
    /// the badge leave it at the default.
    /// </summary>
    public string CalendarID = "";

    /// <summary>Offset from UTC, in milliseconds.</summary>
    public int TimeZone;
}

public sealed class FunctionCalendarRewardRequest : FunctionCalendarRequest
{
    public int Index;
}

public sealed class FunctionAllCalendarsResult
{
    public List<CalendarInstance> Instances = [];
}

public sealed class FunctionPickupCalendarRewardResult
{
    public GrantRewardResult? RewardResult;
    public CalendarPosition? UpdatedPosition;
}

public sealed class FunctionCalendarPurchaseValidationResult
{
    /// <summary>
    /// Without a price, PurchaseCalendar stops with ITEM_NOT_FOUND before anything is paid.
    /// </summary>
    public NimboPrice? Price;
}

public sealed class FunctionGrantCalendarResult
{
    public string CalendarID = "";
    public string InstanceID = "";
}

public sealed class NimboGetAllCalendarsResult : NimboBaseResult
{
    public List<CalendarInstance> Instances = [];
}

public sealed class NimboGetCalendarResult : NimboBaseResult
{
    public CalendarInstance? Calendar;
}

public sealed class NimboPickupCalendarReward : NimboBaseResult
{
    public CalendarPosition? UpdatedPosition;
    public GrantRewardResult? RewardResult;
}

public sealed class NimboResetCalendarResult : NimboBaseResult
{
    public CalendarInstance? NewCalendar;
}

public sealed class NimboGrantCalendarResult : NimboBaseResult
{
    public CalendarInstance? NewCalendar;
}

public sealed class NimboPurchaseCalendarResult : NimboBaseResult
{
    /// <summary>
    /// Can be null in a successful result, when the payment went through but the calendar couldn't
    /// be read afterwards.
    /// </summary>
    public CalendarInstance? PurchasedInstance;
    public string PriceCode = "";
    public int PriceValue;
}

public sealed class NimboPurchaseCalendarWithRMResult : NimboBaseResult
{
    public CalendarInstance? PurchasedInstance;
    public string TransactionID = "";
}

/// <summary>All calendars, as stored by the backend.</summary>
public sealed class CalendarContainer
{
    public List<CalendarInstance>? Instances;

    public void Add(CalendarInstance instance) => (Instances ??= []).Add(instance);

    public void Remove(CalendarInstance instance)
    {
        // CalendarInstance defines no equality of its own, so this finds only the same object, not
        // another one with an equal ID.
        if (Instances?.Remove(instance) == true)
            Instances.TrimExcess();
    }

    public CalendarInstance? GetInstanceByID(string id) => Instances?.Find(instance => instance.ID == id);

    public void CleanUp() => Instances?.ForEach(instance => instance.CleanUp());

    public bool IsEmpty() => Instances is not { Count: > 0 };
}

/// <summary>The days of a calendar that a player has collected.</summary>
public sealed class CalendarProfileMeta
{
    public Dictionary<int, bool>? RewardedItems;

    /// <summary>
    /// Only the key counts. The stored value isn't looked at.
    /// </summary>
    public bool IsRewarded(int index) => RewardedItems?.ContainsKey(index) == true;

    /// <summary>
    /// Uses the indexer rather than Add, so marking the same day twice doesn't throw.
    /// </summary>
    public void AddReward(int index) => (RewardedItems ??= [])[index] = true;
}
