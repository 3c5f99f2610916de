namespace Nimbo;

/// <summary>Base of every class that designers fill with data of their own; its public fields are the JSON keys.</summary>
public abstract class NimboBaseCustomData
{
    public Dictionary<string, object?> ToDictionary() => CustomData.ToDictionary(this);
}

/// <summary>A record that carries such data as a class name and its JSON.</summary>
public interface ICustomData<TBase>
    where TBase : NimboBaseCustomData
{
    string CustomDataClassName { get; set; }
    string CustomRawData { get; set; }

    /// <summary>The JSON is packed.</summary>
    bool CompressCustomData { get; }

    /// <summary>Null when the record has none of this class.</summary>
    T? GetCustomData<T>()
        where T : TBase;
}
