namespace Nimbo;

public interface ITitleModule
{
    void GetTitleDataByKey<T>(string key, Action<NimboGetTitleDataResult<T>>? result)
        where T : TitleCustomData;
    void GetAllTitleData(Action<NimboGetAllTitleDataResult>? result);

    /// <summary>Calls back only when it failed.</summary>
    void UpdateCacheFromServer(Action<NimboBaseResult>? result);

    /// <summary>Null for a key that isn't cached.</summary>
    T? GetFromCacheByKey<T>(string key)
        where T : TitleCustomData;
    Dictionary<string, NimboTitleData> GetAllFromCache();
}
