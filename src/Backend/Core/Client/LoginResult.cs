namespace Nimbo;

public sealed class LoginResult : ISignsIn
{
    public string PlayFabId = "";
    public bool NewlyCreated;
    public EntityTokenResponse? EntityToken;
    public PlayFabAuthenticationContext AuthenticationContext = new();
    public GetPlayerCombinedInfoResultPayload? InfoResultPayload;

    PlayFabAuthenticationContext ISignsIn.AuthenticationContext => AuthenticationContext;
}

public sealed class RegisterPlayFabUserResult : ISignsIn
{
    public string PlayFabId = "";
    public PlayFabAuthenticationContext AuthenticationContext = new();

    PlayFabAuthenticationContext ISignsIn.AuthenticationContext => AuthenticationContext;
}

/// <summary>Start-up data of a login response. Each field is set only if the login requested it.</summary>
public sealed class GetPlayerCombinedInfoResultPayload
{
    public UserAccountInfo? AccountInfo;
    public PlayerProfileModel? PlayerProfile;
    public List<StatisticValue>? PlayerStatistics;
    public List<ItemInstance>? UserInventory;
    public Dictionary<string, UserDataRecord>? UserData;
    public Dictionary<string, string>? TitleData;
    public Dictionary<string, int>? UserVirtualCurrency;
    public Dictionary<string, VirtualCurrencyRechargeTime>? UserVirtualCurrencyRechargeTimes;
}

public sealed class PlayerProfileModel
{
    public string DisplayName = "";
    public string AvatarUrl = "";
}

public sealed class StatisticValue
{
    public string StatisticName = "";
    public int Value;
}

public sealed class VirtualCurrencyRechargeTime
{
    public int RechargeMax;
    public DateTime RechargeTime;
    public int SecondsToRecharge;
}

public sealed class UserDataRecord
{
    public string Value = "";
    public DateTime LastUpdated;
    public string Permission = "";
}

public sealed class GetUserDataResult
{
    public Dictionary<string, UserDataRecord> Data = [];
}
