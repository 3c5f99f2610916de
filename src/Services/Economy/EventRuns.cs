using System.Globalization;
using Cronos;
using Nimbo;

namespace ZarnServices;

/// <summary>
/// Server events at a given time. Nothing runs in the background: what is running follows from the schedule and the clock.
/// </summary>
static class EventRuns
{
    /// <summary>How far back to search for the latest start. Begins with the shortest span, because some events start every hour.</summary>
    static readonly TimeSpan[] Lookback = [TimeSpan.FromDays(1), TimeSpan.FromDays(32), TimeSpan.FromDays(367)];

    /// <summary>
    /// Event tasks that the service supports. Any other would silently do nothing, so events with other tasks are rejected.
    /// </summary>
    static readonly TaskEventType[] supportedTasks =
    [
        TaskEventType.UPDATE_PROFILE_EXP_MULTIPLY,
        TaskEventType.START_STORE_GLOBAL_SPECIAL_OFFER,
    ];

    public static List<EventSetup> Checked(List<EventSetup> events)
    {
        foreach (var setup in events)
        foreach (var task in (setup.Settings.StartTasks?.Events ?? []).Concat(setup.Settings.EndTasks?.Events ?? []))
            if (!supportedTasks.Contains(task.EventType))
                throw new ArgumentException(
                    $"The event \"{setup.Settings.ID}\" can't do {task.EventType}: the service has nothing for it."
                );
        return events;
    }

    public static IEnumerable<EventRun> Running(BackendContent content, DateTime now) =>
        All(content, now).Where(run => run.Event.IsRunning);

    public static IEnumerable<EventRun> All(BackendContent content, DateTime now) =>
        content.Events.Select(setup => new EventRun(At(setup, now), setup.Settings));

    /// <summary>Multiplier of the running events for new experience.</summary>
    public static float ExperienceFactor(BackendContent content, DateTime now) =>
        Running(content, now)
            .SelectMany(run => run.Tasks<TaskSetProfileExpMultiplyEvent>(TaskEventType.UPDATE_PROFILE_EXP_MULTIPLY))
            .Aggregate(1f, (factor, task) => factor * task.ExpMultiply);

    static NimboEvent At(EventSetup setup, DateTime now)
    {
        var (shown, settings) = (setup.Shown, setup.Settings);
        var schedule = Cronos.CronExpression.Parse(shown.CronExpression);
        var start = Lookback
            .Select(span =>
                schedule
                    .GetOccurrences(now - span, now, fromInclusive: true, toInclusive: true)
                    .Select(time => (DateTime?)time)
                    .LastOrDefault()
            )
            .FirstOrDefault(time => time is not null);
        var end = settings.DurationType == EventDurationType.DURABLE ? start?.AddSeconds(settings.DurationInSeconds) : null;
        var isRunning = end > now;
        return new()
        {
            ID = settings.ID,
            InstanceID = start is { } run ? settings.ID + run.ToString("_yyyyMMddHHmm", CultureInfo.InvariantCulture) : "",
            DisplayName = shown.DisplayName,
            Description = shown.Description,
            CronExpression = shown.CronExpression,
            Category = settings.Category,
            IsRunning = isRunning,
            LastRunTime = start,
            NextRunTime = schedule.GetNextOccurrence(now),
            StartDate = isRunning ? start : null,
            EndDate = isRunning ? end : null,
            CustomDataClassName = settings.CustomDataClassName,
            CustomRawData = settings.CustomRawData,
        };
    }
}

sealed record EventRun(NimboEvent Event, EventMetaData Settings)
{
    /// <summary>Returns the event's start tasks of one type.</summary>
    public IEnumerable<T> Tasks<T>(TaskEventType type) =>
        (Settings.StartTasks?.Events ?? []).Where(task => task.EventType == type).Select(task => task.GetContent<T>());
}
