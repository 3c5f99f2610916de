namespace Nimbo;

/// <summary>Signs players in and out. Callbacks may be null; each one is called once.</summary>
public interface IAuth
{
    /// <summary>Raised after every successful login, before the caller's callback.</summary>
    Signal<NimboLoginResult> OnLoginEvent { get; }
    Signal<BaseAuthResult> OnLogoutEvent { get; }

    void LoginWithMailAndPassword(NimboMailLoginRequest request, Action<NimboLoginResult>? result);
    void LoginWithUsernameAndPassword(NimboUserNameLoginRequest request, Action<NimboLoginResult>? result);
    void LoginWithDevice(Action<NimboLoginResult>? result);
    void LoginWithCustomID(string customID, Action<NimboLoginResult>? result);

    /// <summary>Never creates an account. Fails with <see cref="ErrorCode.ACCOUNT_NOT_FOUND"/> if the ID has none.</summary>
    void LoginWithKnownCustomID(string customID, Action<NimboLoginResult>? result);

    void LoginWithGoolge(string serverAuthCode, Action<NimboLoginResult>? result);
    void LoginWithSteam(string steamTicket, Action<NimboLoginResult>? result);
    void LoginWithFacebook(string accessToken, Action<NimboLoginResult>? result);
    void LoginWithOpenID(string connectionID, string idToken, Action<NimboLoginResult>? result);
    void LoginWithPlaystation(NimboLoginWithPlaystationRequest request, Action<NimboLoginResult>? result);

    /// <summary>Signs in with the credential saved on this device.</summary>
    void AutoLogin(Action<NimboLoginResult>? result);

    void RegisterWithMailAndPassword(NimboMailRegistrationRequest request, Action<BaseAuthResult>? result);
    void SendPasswordRecovery(string mail, Action<NimboBaseResult>? result);
    void LoginWithApple(string identityToken, Action<NimboLoginResult>? result);
    void LinkFacebookAccount(string accessToken, Action<NimboBaseResult>? result);
    void UnlinkFacebookAccount(Action<NimboBaseResult>? result);
    void LinkGoogleAccount(string serverAuthCode, Action<NimboBaseResult>? result);
    void UnlinkGoogleAccount(Action<NimboBaseResult>? result);
    void LinkAppleAccount(string identityToken, Action<NimboBaseResult>? result);
    void UnlinkAppleAccount(Action<NimboBaseResult>? result);
    void LinkSteamAccount(string steamTicket, Action<NimboBaseResult>? result);
    void UnlinkSteamAccount(Action<NimboBaseResult>? result);
    void Logout(Action<BaseAuthResult>? result);
    bool IsLoggedIn();

    /// <summary>True after the player has signed out. The game then doesn't sign in again by itself.</summary>
    bool HasSignedOut { get; }
}
