namespace Nimbo;

public interface ITitleModule
{
    void GetTitleDataByKey<T>(string key, Action<NimboGetTitleDataResult<T>>? result)
        where T : TitleCustomData;
    void GetAllTitleData(Action<NimboGetAllTitleDataResult>? result);

    /// <summary>Calls back only after a failure.</summary>
    void UpdateCacheFromServer(Action<NimboBaseResult>? result);

    /// <summary>Returns null if the key isn't cached.</summary>
    T? GetFromCacheByKey<T>(string key)
        where T : TitleCustomData;
    Dictionary<string, NimboTitleData> GetAllFromCache();
}
