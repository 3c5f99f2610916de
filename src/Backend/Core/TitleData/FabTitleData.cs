namespace Nimbo;

public sealed class FabTitleData : FabExecuter
{
    public BackendCall<FunctionGetAllTitleDataResult> GetAllTitleData() =>
        BackendCall.ToFunction<FunctionGetAllTitleDataResult>(AzureFunctions.GetAllTitleData, new FunctionBaseRequest());

    public BackendCall<FunctionTitleDataByKeyResult> GetTitleDataByKey(string key) =>
        BackendCall.ToFunction<FunctionTitleDataByKeyResult>(AzureFunctions.GetTitleDataByKey, new FunctionKeyRequest { Key = key });
}
