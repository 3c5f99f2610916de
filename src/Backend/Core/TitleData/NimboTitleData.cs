namespace Nimbo;

/// <summary>One entry of the configuration that is the same for all players.</summary>
public sealed class NimboTitleData
{
    public string DataKey = "";

    /// <summary>Names the class whose JSON the raw data holds.</summary>
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";

    /// <summary>Title data is never packed twice.</summary>
    public bool CompressCustomData => false;

    public T GetCustomData<T>()
        where T : TitleCustomData => JsonPlugin.FromJson<T>(CustomRawData);
}

/// <summary>Base of the classes that title data can hold.</summary>
public abstract class TitleCustomData : NimboBaseCustomData;
