namespace Nimbo;

/// <summary>An entry of the title data, the configuration that all players share.</summary>
public sealed class NimboTitleData
{
    public string DataKey = "";

    /// <summary>Name of the class that is stored as JSON in the raw data.</summary>
    public string CustomDataClassName { get; set; } = "";

    public string CustomRawData { get; set; } = "";

    /// <summary>Always false, because the entire record is compressed already.</summary>
    public bool CompressCustomData => false;

    public T GetCustomData<T>()
        where T : TitleCustomData => JsonPlugin.FromJson<T>(CustomRawData);
}

/// <summary>Base class of everything that title data can contain.</summary>
public abstract class TitleCustomData : NimboBaseCustomData;
