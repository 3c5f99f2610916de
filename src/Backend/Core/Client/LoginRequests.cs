namespace Nimbo;

/// <summary>Selects the data to include in a login response.</summary>
public sealed class GetPlayerCombinedInfoRequestParams
{
    public bool GetUserAccountInfo;
    public bool GetPlayerProfile;
    public bool GetPlayerStatistics;
    public bool GetUserInventory;
    public bool GetUserData;
    public bool GetTitleData;
    public bool GetUserVirtualCurrency;
}

public abstract class LoginRequest
{
    /// <summary>Whether to create an account if the identity has none.</summary>
    public bool? CreateAccount;

    public GetPlayerCombinedInfoRequestParams? InfoRequestParameters;
}

public sealed class LoginWithEmailAddressRequest : LoginRequest
{
    public string Email = "";
    public string Password = "";
}

public sealed class LoginWithPlayFabRequest : LoginRequest
{
    public string Username = "";
    public string Password = "";
}

public sealed class LoginWithAndroidDeviceIDRequest : LoginRequest
{
    public string AndroidDeviceId = "";
}

public sealed class LoginWithCustomIDRequest : LoginRequest
{
    public string CustomId = "";
}

public sealed class LoginWithGoogleAccountRequest : LoginRequest
{
    public string ServerAuthCode = "";
}

public sealed class LoginWithOpenIdConnectRequest : LoginRequest
{
    public string ConnectionId = "";
    public string IdToken = "";
}

public sealed class LoginWithSteamRequest : LoginRequest
{
    public string SteamTicket = "";
}

public sealed class LoginWithFacebookRequest : LoginRequest
{
    public string AccessToken = "";
}

public sealed class LoginWithAppleRequest : LoginRequest
{
    public string IdentityToken = "";
}

public sealed class LoginWithPSNRequest : LoginRequest
{
    public string AuthCode = "";
    public int? IssuerId;
    public string RedirectUri = "";
}

public sealed class RegisterPlayFabUserRequest
{
    public string Email = "";
    public string Password = "";
    public string DisplayName = "";
    public string Username = "";
    public bool RequireBothUsernameAndEmail;
}

public sealed class SendAccountRecoveryEmailRequest
{
    public string Email = "";
    public string TitleId = "";
}

public sealed class LinkFacebookAccountRequest
{
    public string AccessToken = "";
}

public sealed class LinkAppleRequest
{
    public string IdentityToken = "";
}

public sealed class LinkGoogleAccountRequest
{
    public string ServerAuthCode = "";
}

public sealed class LinkSteamAccountRequest
{
    public string SteamTicket = "";
}

/// <summary>For calls without parameters.</summary>
public sealed class EmptyRequest;

/// <summary>For calls that return only success.</summary>
public sealed class EmptyResponse;
