namespace Nimbo;

public sealed class FunctionGetAllTitleDataResult { /* Packed records by key. */ public Dictionary<string, string> Data = []; }
public sealed class FunctionTitleDataByKeyResult { public string Key = ""; /* A packed record. */ public string RawData = ""; }

public sealed class FabTitleData : FabExecuter
{
    public BackendCall<FunctionGetAllTitleDataResult> GetAllTitleData() =>
        BackendCall.ToFunction<FunctionGetAllTitleDataResult>(AzureFunctions.GetAllTitleData, new FunctionBaseRequest());

    public BackendCall<FunctionTitleDataByKeyResult> GetTitleDataByKey(string key) =>
        BackendCall.ToFunction<FunctionTitleDataByKeyResult>(AzureFunctions.GetTitleDataByKey, new FunctionKeyRequest { Key = key });
}
