namespace Nimbo;

/// <summary>Title data by key.</summary>
public sealed class TitleDataContainer
{
    public Dictionary<string, NimboTitleData>? TitleData = [];

    public TitleDataContainer() { }

    /// <summary>
    /// Reads the data stored by the service. Entries that aren't compressed records have a different purpose, and are skipped.
    /// </summary>
    public TitleDataContainer(Dictionary<string, string>? inputData)
    {
        foreach (var (key, compressed) in inputData ?? [])
        {
            if (!Compressor.LooksCompressed(compressed))
                continue;
            try
            {
                Add(key, JsonPlugin.FromJsonDecompress<NimboTitleData>(compressed));
            }
            catch (Exception e) when (e is FormatException or InvalidDataException or System.Text.Json.JsonException) { }
        }
    }

    public void Add(string dataKey, NimboTitleData titleData) => GetAll()[dataKey] = titleData;

    public void Add(NimboTitleData titleData) => Add(titleData.DataKey, titleData);

    public void Remove(string dataKey) => TitleData?.Remove(dataKey);

    /// <summary>Returns the dictionary itself, not a copy.</summary>
    public Dictionary<string, NimboTitleData> GetAll() => TitleData ??= [];
}
