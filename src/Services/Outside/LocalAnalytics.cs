using ZarnEngine;

namespace ZarnServices;

/// <summary>Keeps the latest events for inspection, and sends nothing.</summary>
public sealed class LocalAnalytics : IAnalytics
{
    const int MaxEvents = 1000;

    readonly Queue<string> events = new();

    public bool IsCollecting { get; private set; }

    /// <summary>Oldest first.</summary>
    public IReadOnlyCollection<string> DesignEvents => events;

    public Task Initialize() => Task.CompletedTask;

    public void StartCollection() => IsCollecting = true;

    public void SendDesignEvent(string text)
    {
        events.Enqueue(text);
        if (events.Count > MaxEvents)
            events.Dequeue();
    }
}
