namespace Nimbo;

public sealed class FunctionGetAllTitleDataResult
{
    /// <summary>Compressed records by key.</summary>
    public Dictionary<string, string> Data = [];
}

public sealed class FunctionTitleDataByKeyResult
{
    public string Key = "";

    /// <summary>A compressed record.</summary>
    public string RawData = "";
}

public sealed class NimboGetAllTitleDataResult : NimboBaseResult
{
    public Dictionary<string, NimboTitleData> DataDictionary = [];
}

public sealed class NimboGetTitleDataResult<T> : NimboBaseResult
{
    public T? Data;
    public NimboTitleData? NimboTitleData;
}
