using Nimbo;

namespace ZarnServices;

/// <summary>Configuration that is the same for all players. Each entry is compressed separately.</summary>
[CloudFunctions]
static class TitleDataFunctions
{
    public static FunctionGetAllTitleDataResult GetAllTitleData(PlayerCall call, FunctionBaseRequest body) =>
        new() { Data = Packed(call.Content) };

    public static FunctionTitleDataByKeyResult GetTitleDataByKey(PlayerCall call, FunctionKeyRequest body) =>
        new()
        {
            Key = body.Key,
            RawData = call.Content.TitleData.TryGetValue(body.Key, out var entry)
                ? JsonPlugin.ToJsonCompress(entry)
                : throw new Refusal($"There is no title data \"{body.Key}\".", ErrorCode.TITLE_DATA_NOT_FOUND),
        };

    internal static Dictionary<string, string> Packed(BackendContent content) =>
        content.TitleData.ToDictionary(entry => entry.Key, entry => JsonPlugin.ToJsonCompress(entry.Value));
}
