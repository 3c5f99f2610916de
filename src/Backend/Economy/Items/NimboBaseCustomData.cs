namespace Nimbo;

/// <summary>Base class for data that designers define themselves. Its public fields become the JSON keys.</summary>
public abstract class NimboBaseCustomData
{
    public Dictionary<string, object?> ToDictionary() => CustomData.ToDictionary(this);
}

/// <summary>A record with custom data, stored as a class name and JSON.</summary>
public interface ICustomData<TBase>
    where TBase : NimboBaseCustomData
{
    string CustomDataClassName { get; set; }
    string CustomRawData { get; set; }

    /// <summary>Whether the JSON is compressed.</summary>
    bool CompressCustomData { get; }

    /// <summary>Returns null if the record has no valid custom data.</summary>
    T? GetCustomData<T>()
        where T : TBase;
}
