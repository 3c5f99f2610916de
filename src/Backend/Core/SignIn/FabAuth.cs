namespace Nimbo;

/// <summary>A login, with the data that the backend prepared for it.</summary>
public sealed record SignedIn(LoginResult Login, FunctionPostLoginResult Post);

/// <summary>Creates the requests for signing in. Every login is followed by "GetPostAuthData", and fails if that fails.</summary>
public sealed class FabAuth : FabExecuter
{
    const string ItemsCatalog = "NimboItems";

    AuthData AuthData = null!;

    protected override void Init() => AuthData = NimboScriptable.Get<AuthData>();

    public bool IsLoggedIn() => PlayFabClientAPI.IsClientLoggedIn();

    public void Logout() => PlayFabClientAPI.ForgetAllCredentials();

    public BackendCall<SignedIn> LoginWithMailAndPassword(NimboMailLoginRequest request) =>
        LogIn(
            PlayFabClientAPI.LoginWithEmailAddress,
            new LoginWithEmailAddressRequest { Email = request.Mail, Password = request.Password }
        );

    public BackendCall<SignedIn> LoginWithUserNameAndPassword(NimboUserNameLoginRequest request) =>
        LogIn(PlayFabClientAPI.LoginWithPlayFab, new LoginWithPlayFabRequest { Username = request.UserName, Password = request.Password });

    public BackendCall<SignedIn> LoginWithCustomID(string id, bool mayCreate) =>
        LogIn(PlayFabClientAPI.LoginWithCustomID, new LoginWithCustomIDRequest { CustomId = id, CreateAccount = mayCreate });

    public BackendCall<SignedIn> LoginWithDevice(bool mayCreate) =>
        LogIn(
            PlayFabClientAPI.LoginWithAndroidDeviceID,
            new LoginWithAndroidDeviceIDRequest { AndroidDeviceId = Device.DEVICE_ID, CreateAccount = mayCreate }
        );

    public BackendCall<SignedIn> LoginWithGoogle(string serverAuthCode) =>
        LogIn(
            PlayFabClientAPI.LoginWithGoogleAccount,
            new LoginWithGoogleAccountRequest { ServerAuthCode = serverAuthCode, CreateAccount = true }
        );

    public BackendCall<SignedIn> LoginWithSteam(string steamTicket) =>
        LogIn(PlayFabClientAPI.LoginWithSteam, new LoginWithSteamRequest { SteamTicket = steamTicket, CreateAccount = true });

    public BackendCall<SignedIn> LoginWithOpenID(string connectionID, string idToken) =>
        LogIn(
            PlayFabClientAPI.LoginWithOpenIdConnect,
            new LoginWithOpenIdConnectRequest
            {
                ConnectionId = connectionID,
                IdToken = idToken,
                CreateAccount = true,
            }
        );

    public BackendCall<SignedIn> LoginWithFacebook(string accessToken) =>
        LogIn(PlayFabClientAPI.LoginWithFacebook, new LoginWithFacebookRequest { AccessToken = accessToken, CreateAccount = true });

    public BackendCall<SignedIn> LoginWithApple(string identityToken) =>
        LogIn(PlayFabClientAPI.LoginWithApple, new LoginWithAppleRequest { IdentityToken = identityToken, CreateAccount = true });

    public BackendCall<SignedIn> LoginWithPlaystation(NimboLoginWithPlaystationRequest request) =>
        LogIn(
            PlayFabClientAPI.LoginWithPSN,
            new LoginWithPSNRequest
            {
                AuthCode = request.AuthCode,
                IssuerId = request.IssuerId,
                RedirectUri = request.RedirectUri,
                CreateAccount = true,
            }
        );

    /// <summary>Registers and prepares an account, but doesn't load its data, because the player signs in next.</summary>
    public BackendCall<RegisterPlayFabUserResult> RegisterWithMailAndPassword(NimboMailRegistrationRequest request)
    {
        var registration = new RegisterPlayFabUserRequest
        {
            Email = request.Mail,
            Password = request.Password,
            DisplayName = request.DisplayName,
            Username = request.UserName,
        };
        return BackendCall
            .ToClient<RegisterPlayFabUserRequest, RegisterPlayFabUserResult>(PlayFabClientAPI.RegisterPlayFabUser, registration)
            .Then(account =>
                BackendCall
                    .ToFunction<FunctionEmptyResult>(
                        AzureFunctions.GetPostAuthData,
                        new FunctionPostLoginRequest
                        {
                            ProfileID = account.PlayFabId,
                            NewlyCreated = true,
                            AuthGenerateName = AuthData.AutoGenerateRandomNickname,
                            RandomNamePrefix = AuthData.RandomNamePrefix,
                            NewPlayerChecker = AuthData.NewPlayerCheckSolution,
                            LoadItems = Nimbo.LoadCatalogItems.SINGLE_CALL,
                        }
                    )
                    .Select(_ => account)
            );
    }

    public BackendCall<EmptyResponse> SendPasswordRecovery(string mail) =>
        ToClient(
            PlayFabClientAPI.SendAccountRecoveryEmail,
            new SendAccountRecoveryEmailRequest { Email = mail, TitleId = PlayFabSettings.TitleId }
        );

    public BackendCall<EmptyResponse> LinkFacebookAccount(string accessToken) =>
        ToClient(PlayFabClientAPI.LinkFacebookAccount, new LinkFacebookAccountRequest { AccessToken = accessToken });

    public BackendCall<EmptyResponse> LinkAppleAccount(string identityToken) =>
        ToClient(PlayFabClientAPI.LinkApple, new LinkAppleRequest { IdentityToken = identityToken });

    public BackendCall<EmptyResponse> LinkGoogleAccount(string serverAuthCode) =>
        ToClient(PlayFabClientAPI.LinkGoogleAccount, new LinkGoogleAccountRequest { ServerAuthCode = serverAuthCode });

    public BackendCall<EmptyResponse> LinkSteamAccount(string steamTicket) =>
        ToClient(PlayFabClientAPI.LinkSteamAccount, new LinkSteamAccountRequest { SteamTicket = steamTicket });

    public BackendCall<EmptyResponse> UnlinkFacebookAccount() => ToClient(PlayFabClientAPI.UnlinkFacebookAccount, new EmptyRequest());

    public BackendCall<EmptyResponse> UnlinkAppleAccount() => ToClient(PlayFabClientAPI.UnlinkApple, new EmptyRequest());

    public BackendCall<EmptyResponse> UnlinkGoogleAccount() => ToClient(PlayFabClientAPI.UnlinkGoogleAccount, new EmptyRequest());

    public BackendCall<EmptyResponse> UnlinkSteamAccount() => ToClient(PlayFabClientAPI.UnlinkSteamAccount, new EmptyRequest());

    static BackendCall<EmptyResponse> ToClient<TRequest>(
        Action<TRequest, Action<EmptyResponse>, Action<PlayFabError>> call,
        TRequest request
    ) => BackendCall.ToClient(call, request);

    BackendCall<SignedIn> LogIn<TRequest>(Action<TRequest, Action<LoginResult>, Action<PlayFabError>> call, TRequest request)
        where TRequest : LoginRequest
    {
        request.InfoRequestParameters = new()
        {
            GetUserAccountInfo = AuthData.PreloadAccountInfo,
            GetPlayerProfile = AuthData.PreloadAccountInfo,
            GetPlayerStatistics = AuthData.PreloadStatistics,
            GetUserInventory = AuthData.PreloadInventory,
            GetUserData = AuthData.PreloadUserData,
            GetTitleData = AuthData.PreloadTitleData,
            GetUserVirtualCurrency = AuthData.PreloadCurrency,
        };
        return BackendCall.ToClient(call, request).Then(PostAuthProccess);
    }

    BackendCall<SignedIn> PostAuthProccess(LoginResult login)
    {
        var namesPlayers = AuthData.AutoGenerateRandomNickname && AuthData.PreloadAccountInfo;
        var prepared = BackendCall
            .ToFunction<FunctionPostLoginResult>(
                AzureFunctions.GetPostAuthData,
                new FunctionPostLoginRequest
                {
                    ProfileID = login.PlayFabId,
                    NewlyCreated = login.NewlyCreated,
                    AuthGenerateName = AuthData.AutoGenerateRandomNickname,
                    PreloadPlayerLevel = AuthData.PreloadLevelData,
                    PreloadAccountData = AuthData.PreloadAccountInfo,
                    PreloadClan = AuthData.PreloadClan,
                    RandomNamePrefix = AuthData.RandomNamePrefix,
                    NewPlayerChecker = AuthData.NewPlayerCheckSolution,
                    LoadItems = AuthData.LoadItemsType,
                }
            )
            .Select(post =>
            {
                login.NewlyCreated = post.OverridedNewPlayerValue;
                if (login.NewlyCreated && namesPlayers)
                    ((login.InfoResultPayload ??= new()).PlayerProfile ??= new()).DisplayName = post.DisplayName;
                return new SignedIn(login, post);
            });
        return AuthData.LoadItemsType == Nimbo.LoadCatalogItems.SEPARATE_CALL ? prepared.Then(LoadCatalogItems) : prepared;
    }

    static BackendCall<SignedIn> LoadCatalogItems(SignedIn signedIn) =>
        BackendCall
            .ToClient<GetCatalogItemsRequest, GetCatalogItemsResult>(
                PlayFabClientAPI.GetCatalogItems,
                new() { CatalogVersion = ItemsCatalog }
            )
            .Select(catalog =>
            {
                signedIn.Post.ItemsResult = catalog;
                return signedIn;
            });
}
