namespace Nimbo;

public class NimboEventsCustomData : NimboBaseCustomData;

/// <summary>Something that the backend does on a schedule. Some events last for a while.</summary>
public sealed class NimboEvent : ICustomData<NimboEventsCustomData>
{
    public string ID = "";

    /// <summary>ID of the latest run, which may be over.</summary>
    public string InstanceID = "";

    public string DisplayName = "";
    public string Description = "";
    public string CronExpression = "";
    public string Category = "";
    public bool IsRunning;
    public DateTime? LastRunTime;
    public DateTime? NextRunTime;
    public DateTime? StartDate;
    public DateTime? EndDate;
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
    public bool CompressCustomData => false;

    public T? GetCustomData<T>()
        where T : NimboEventsCustomData => CustomData.Read<T>(CustomRawData);
}
