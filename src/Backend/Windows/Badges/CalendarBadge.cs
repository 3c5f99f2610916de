namespace Nimbo.UI;

/// <summary>Counts the calendar days whose rewards can be claimed.</summary>
public sealed class CalendarBadge : BackendBadge
{
    [Runtime]
    public ICalendar Calendar { get; private set; } = null!;

    protected override void OnCreated() => Calendar = NimboModule.Get<NimboCalendarModule>();

    protected override void OnEnabled()
    {
        Hear(Calendar.OnRewardCollected, _ => Refresh());
        Hear(Calendar.OnCalendarGranted, _ => Refresh());
        Hear(Calendar.OnCalendarPurchased, _ => Refresh());
        Hear(Calendar.OnCalendarReseted, _ => Refresh());
        UpdateCount(0);
        base.OnEnabled();
    }

    public override void Request() => Calendar.GetCalendarBadge(Show);
}
