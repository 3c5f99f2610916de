namespace Nimbo;

/// <summary>
/// The client calls of the backend service. Each one reports once, on the main thread, in a later frame. Calls that need a signed-in player
/// throw <see cref="NotSignedInException"/> if there is none.
/// </summary>
public static class PlayFabClientAPI
{
    static ServiceClient Client => ServiceClient.Current;

    public static bool IsClientLoggedIn() => Client.Session is not null;

    public static void ForgetAllCredentials() => Client.ForgetAllCredentials();

    public static void LoginWithEmailAddress(
        LoginWithEmailAddressRequest request,
        Action<LoginResult> onResult,
        Action<PlayFabError> onError
    ) => SignIn("LoginWithEmailAddress", request, onResult, onError);

    public static void LoginWithPlayFab(LoginWithPlayFabRequest request, Action<LoginResult> onResult, Action<PlayFabError> onError) =>
        SignIn("LoginWithPlayFab", request, onResult, onError);

    public static void LoginWithAndroidDeviceID(
        LoginWithAndroidDeviceIDRequest request,
        Action<LoginResult> onResult,
        Action<PlayFabError> onError
    ) => SignIn("LoginWithAndroidDeviceID", request, onResult, onError);

    public static void LoginWithCustomID(LoginWithCustomIDRequest request, Action<LoginResult> onResult, Action<PlayFabError> onError) =>
        SignIn("LoginWithCustomID", request, onResult, onError);

    public static void LoginWithGoogleAccount(
        LoginWithGoogleAccountRequest request,
        Action<LoginResult> onResult,
        Action<PlayFabError> onError
    ) => SignIn("LoginWithGoogleAccount", request, onResult, onError);

    public static void LoginWithOpenIdConnect(
        LoginWithOpenIdConnectRequest request,
        Action<LoginResult> onResult,
        Action<PlayFabError> onError
    ) => SignIn("LoginWithOpenIdConnect", request, onResult, onError);

    public static void LoginWithSteam(LoginWithSteamRequest request, Action<LoginResult> onResult, Action<PlayFabError> onError) =>
        SignIn("LoginWithSteam", request, onResult, onError);

    public static void LoginWithFacebook(LoginWithFacebookRequest request, Action<LoginResult> onResult, Action<PlayFabError> onError) =>
        SignIn("LoginWithFacebook", request, onResult, onError);

    public static void LoginWithApple(LoginWithAppleRequest request, Action<LoginResult> onResult, Action<PlayFabError> onError) =>
        SignIn("LoginWithApple", request, onResult, onError);

    public static void LoginWithPSN(LoginWithPSNRequest request, Action<LoginResult> onResult, Action<PlayFabError> onError) =>
        SignIn("LoginWithPSN", request, onResult, onError);

    public static void RegisterPlayFabUser(
        RegisterPlayFabUserRequest request,
        Action<RegisterPlayFabUserResult> onResult,
        Action<PlayFabError> onError
    ) => SignIn("RegisterPlayFabUser", request, onResult, onError);

    /// <summary>Signs in the game server, which runs on the same machine as the service.</summary>
    public static void LoginAsGameServer(Action<LoginResult> onResult, Action<PlayFabError> onError) =>
        SignIn("LoginAsGameServer", new EmptyRequest(), onResult, onError);

    public static void SendAccountRecoveryEmail(
        SendAccountRecoveryEmailRequest request,
        Action<EmptyResponse> onResult,
        Action<PlayFabError> onError
    ) => SignIn("SendAccountRecoveryEmail", request, onResult, onError);

    public static void LinkFacebookAccount(
        LinkFacebookAccountRequest request,
        Action<EmptyResponse> onResult,
        Action<PlayFabError> onError
    ) => Call("LinkFacebookAccount", request, onResult, onError);

    public static void LinkApple(LinkAppleRequest request, Action<EmptyResponse> onResult, Action<PlayFabError> onError) =>
        Call("LinkApple", request, onResult, onError);

    public static void LinkGoogleAccount(LinkGoogleAccountRequest request, Action<EmptyResponse> onResult, Action<PlayFabError> onError) =>
        Call("LinkGoogleAccount", request, onResult, onError);

    public static void LinkSteamAccount(LinkSteamAccountRequest request, Action<EmptyResponse> onResult, Action<PlayFabError> onError) =>
        Call("LinkSteamAccount", request, onResult, onError);

    public static void UnlinkFacebookAccount(EmptyRequest request, Action<EmptyResponse> onResult, Action<PlayFabError> onError) =>
        Call("UnlinkFacebookAccount", request, onResult, onError);

    public static void UnlinkApple(EmptyRequest request, Action<EmptyResponse> onResult, Action<PlayFabError> onError) =>
        Call("UnlinkApple", request, onResult, onError);

    public static void UnlinkGoogleAccount(EmptyRequest request, Action<EmptyResponse> onResult, Action<PlayFabError> onError) =>
        Call("UnlinkGoogleAccount", request, onResult, onError);

    public static void UnlinkSteamAccount(EmptyRequest request, Action<EmptyResponse> onResult, Action<PlayFabError> onError) =>
        Call("UnlinkSteamAccount", request, onResult, onError);

    public static void GetAccountInfo(GetAccountInfoRequest request, Action<GetAccountInfoResult> onResult, Action<PlayFabError> onError) =>
        Call("GetAccountInfo", request, onResult, onError);

    public static void GetCatalogItems(
        GetCatalogItemsRequest request,
        Action<GetCatalogItemsResult> onResult,
        Action<PlayFabError> onError
    ) => Call("GetCatalogItems", request, onResult, onError);

    public static void PurchaseItem(PurchaseItemRequest request, Action<PurchaseItemResult> onResult, Action<PlayFabError> onError) =>
        Call("PurchaseItem", request, onResult, onError);

    public static void GetUserData(GetUserDataRequest request, Action<GetUserDataResult> onResult, Action<PlayFabError> onError) =>
        Call("GetUserData", request, onResult, onError);

    public static void UpdateUserData(UpdateUserDataRequest request, Action<EmptyResponse> onResult, Action<PlayFabError> onError) =>
        Call("UpdateUserData", request, onResult, onError);

    public static void ExecuteCloudScript(
        ExecuteCloudScriptRequest request,
        Action<ExecuteCloudScriptResult> onResult,
        Action<PlayFabError> onError
    ) => Call("ExecuteCloudScript", request, onResult, onError);

    static void Call<T>(string name, object request, Action<T> onResult, Action<PlayFabError> onError) =>
        Client.Send(name, request, JsonPlugin.FromAnswer<T>, onResult, onError);

    static void SignIn<T>(string name, object request, Action<T> onResult, Action<PlayFabError> onError) =>
        Client.Send(name, request, JsonPlugin.FromAnswer<T>, onResult, onError, needsSession: false);
}
