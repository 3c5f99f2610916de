namespace Nimbo;

/// <summary>Without an ID, requests the signed-in player's account.</summary>
public sealed class GetAccountInfoRequest
{
    public string? PlayFabId;
}

public sealed class GetAccountInfoResult
{
    public UserAccountInfo? AccountInfo;
}

public sealed class UserAccountInfo
{
    public string PlayFabId = "";
    public string Username = "";
    public DateTime Created;
    public UserTitleInfo? TitleInfo;

    // Null unless the provider is linked.
    public LinkedProviderInfo? FacebookInfo;
    public LinkedProviderInfo? AppleAccountInfo;
    public LinkedProviderInfo? GoogleInfo;
    public LinkedProviderInfo? SteamInfo;
}

public sealed class UserTitleInfo
{
    public string DisplayName = "";
    public string AvatarUrl = "";
    public DateTime Created;
}

public sealed class LinkedProviderInfo;
