namespace Nimbo.UI;

/// <summary>Counts the calendar days whose rewards can be claimed.</summary>
public sealed class CalendarBadge : AskingBadge
{
    [Runtime]
    public ICalendar Calendar { get; private set; } = null!;

    protected override void OnCreated() => Calendar = NimboModule.Get<NimboCalendarModule>();

    protected override void OnEnabled()
    {
        Hear(Calendar.OnRewardCollected, _ => AskAgain());
        Hear(Calendar.OnCalendarGranted, _ => AskAgain());
        Hear(Calendar.OnCalendarPurchased, _ => AskAgain());
        Hear(Calendar.OnCalendarReseted, _ => AskAgain());
        UpdateCount(0);
        base.OnEnabled();
    }

    public override void Ask() => Calendar.GetCalendarBadge(Show);
}
