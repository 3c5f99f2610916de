using Nimbo;

namespace ZarnServices;

/// <summary>Data that a login response includes, as requested by the client.</summary>
static class LoginPayload
{
    public static GetPlayerCombinedInfoResultPayload Make(PlayerCall call, string id, GetPlayerCombinedInfoRequestParams wanted)
    {
        var player = call.Players.Get(id);
        return new()
        {
            AccountInfo = wanted.GetUserAccountInfo ? AccountCalls.InfoOf(call, player) : null,
            PlayerProfile = wanted.GetPlayerProfile ? new() { DisplayName = player.DisplayName, AvatarUrl = player.AvatarUrl } : null,
            PlayerStatistics = wanted.GetPlayerStatistics
                ? [.. call.Statistics.Of(id).Select(one => new StatisticValue { StatisticName = one.Key, Value = one.Value })]
                : null,
            UserInventory = wanted.GetUserInventory ? call.Belongings.Of(id) : null,
            UserData = wanted.GetUserData ? call.Data.Get(id) : null,
            TitleData = wanted.GetTitleData ? TitleDataFunctions.Packed(call.Content) : null,
            UserVirtualCurrency = wanted.GetUserVirtualCurrency ? call.Wallet.Balances(id) : null,
            UserVirtualCurrencyRechargeTimes = wanted.GetUserVirtualCurrency ? [] : null,
        };
    }
}
