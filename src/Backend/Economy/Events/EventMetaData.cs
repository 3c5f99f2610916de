namespace Nimbo;

/// <summary>Settings and state of an event.</summary>
public sealed class EventMetaData : ICustomData<NimboEventsCustomData>
{
    public string ID = "";
    public string Category = "";
    public EventDurationType DurationType;
    public EventExecuteType ExecuteType;
    public int DurationInSeconds;
    public bool CustomCron;
    public TaskEventContainer? StartTasks;
    public TaskEventContainer? EndTasks;
    public bool IsRunning;
    public bool InProccess;
    public string InstanceID = "";
    public DateTime? StartDate;
    public DateTime? EndDate;
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
    public bool CompressCustomData => false;

    public T? GetCustomData<T>()
        where T : NimboEventsCustomData => CustomData.Read<T>(CustomRawData);
}
