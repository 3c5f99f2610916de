namespace Nimbo.UI;

/// <summary>Counts the running events of a category, or all running events if the category is empty.</summary>
public sealed class EventsBadge : BackendBadge
{
    public string Category = "";

    [Runtime]
    public IEventsModule Events { get; private set; } = null!;

    protected override void OnCreated() => Events = NimboModule.Get<NimboEventsModule>();

    protected override void OnEnabled()
    {
        UpdateCount(0);
        base.OnEnabled();
    }

    public override void Request() => Events.GetEventsBadge(Category, Show);
}
