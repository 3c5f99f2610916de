namespace Nimbo;

/// <summary>The title data, which is the configuration that all players share. The sign-in fills its cache.</summary>
public sealed class NimboTitleDataModule : NimboModule, ITitleModule
{
    FabTitleData FabTitle = null!;
    Dictionary<string, NimboTitleData> TitleCache = null!;

    protected override void Init()
    {
        FabTitle = FabExecuter.Get<FabTitleData>();
        TitleCache = [];
    }

    protected override void OnLogout() => ClearCache();

    public void GetTitleDataByKey<T>(string key, Action<NimboGetTitleDataResult<T>>? result)
        where T : TitleCustomData =>
        FabTitle
            .GetTitleDataByKey(key)
            .Report(result, (answer, r) =>
            {
                r.NimboTitleData = JsonPlugin.FromJsonDecompress<NimboTitleData>(answer.RawData);
                r.Data = r.NimboTitleData.GetCustomData<T>();
            });

    public void GetAllTitleData(Action<NimboGetAllTitleDataResult>? result) =>
        FabTitle.GetAllTitleData().Report(result, (answer, r) => r.DataDictionary = new TitleDataContainer(answer.Data).GetAll());

    public void UpdateCacheFromServer(Action<NimboBaseResult>? result) =>
        GetAllTitleData(answer =>
        {
            if (answer.IsSuccess)
                TitleCache = answer.DataDictionary;
            else
                result?.Invoke(new() { Error = answer.Error });
        });

    public T? GetFromCacheByKey<T>(string key)
        where T : TitleCustomData => TitleCache.TryGetValue(key, out var entry) ? entry.GetCustomData<T>() : null;

    public Dictionary<string, NimboTitleData> GetAllFromCache() => TitleCache;

    internal void ParseData(Dictionary<string, string>? data) => TitleCache = new TitleDataContainer(data).GetAll();

    /// <summary>Empties the dictionary itself, so that callers can't keep using the old data.</summary>
    internal void ClearCache() => TitleCache.Clear();
}
