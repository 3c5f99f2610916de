using Nimbo.UI;

namespace Nimbo;

/// <summary>The sign-in scene. Signs in with the saved credential or shows the login window, then opens the garage.</summary>
public sealed class AuthContext : Component
{
    const int GarageScene = 1;

    /// <summary>Whether to try the saved credential before showing the login window.</summary>
    public bool autoLogin;

    /// <summary>
    /// Asks for decisions that the player has to make before the garage opens, then calls back. Returns false if there is nothing to ask.
    /// </summary>
    public Func<Action, bool>? AskPlayer;

    [Runtime]
    AuthPrefabs AuthUIData = null!;

    [Runtime]
    IAuth Auth = null!;

    [Runtime]
    LoginForm? LoginForm;

    static PopupViewer Popups => new();

    protected override void OnStart()
    {
        AuthUIData = NimboScriptable.Get<AuthPrefabs>();
        Auth = NimboModule.Get<NimboAuthModule>();
        Init();
    }

    public void Init()
    {
        if (!autoLogin)
        {
            ShowLoginScreen();
            return;
        }
        Popups.ShowLoadingPopup();
        Auth.AutoLogin(result =>
        {
            if (result.IsSuccess)
                EnsureCar(result);
            else
                OnFailed(result.Error!);
        });
    }

    /// <summary>Keeps a saved account unless it's gone: the player can try again or choose another.</summary>
    void OnFailed(NimboError error)
    {
        Popups.HideLoadingPopup();
        // A saved password was correct once, and passwords never change. If it's wrong now, the account is gone, too.
        if (error.NimboCode is ErrorCode.ACCOUNT_NOT_FOUND or ErrorCode.WRONG_PASSWORD)
        {
            Credential.Clear();
            ShowLoginScreen();
            SignInProblem.ShowMessage("Your account no longer exists. Create a new one, or sign in to another.");
            return;
        }
        if (Credential.Exist())
        {
            SignInProblem.Show(error, Init, ShowLoginScreen);
            return;
        }
        var isUnreadable = Credential.IsUnreadable;
        ShowLoginScreen();
        if (Credential.IsOnlyForLocalService)
            Popups.ShowSimplePopup(
                new("Welcome", "Your account on this computer stays as it is. This server has its own accounts: create one, or sign in.")
            );
        if (isUnreadable)
            SignInProblem.ShowMessage("Your saved sign-in can't be read. Please sign in again. PLAY is for players without an account.");
    }

    /// <summary>Makes sure that the player has a car after signing in automatically. The login window does this itself.</summary>
    async void EnsureCar(NimboLoginResult result)
    {
        if (await FirstCar.Ensure(LoginForm.DefaultCarID) is not { } error)
        {
            OnLoginComplete(result);
            return;
        }
        Popups.HideLoadingPopup();
        Popups.ShowSimplePopup(new("Error", new Phrase("{0}\nPress OK to try again.", error.ForPlayer), () =>
            {
                Popups.ShowLoadingPopup();
                EnsureCar(result);
            }));
    }

    public void ShowLoginScreen()
    {
        Popups.HideLoadingPopup();
        Popups.HideLoadingFadePopup(); // The scene stays visible behind the form.
        LoginForm = UIView.ShowWindow(AuthUIData.LoginForm).GetComponent<LoginForm>()!;
        LoginForm.OnLogined += OnLoginComplete;
    }

    public void OnLoginComplete(NimboLoginResult result)
    {
        if (!result.IsSuccess)
        {
            Log.Warning("OnLoginComplete IsError");
            Popups.ShowFabError(new() { Message = "An error occurred on the server, try again." });
            return;
        }
        Log.Info("OnLoginComplete IsSuccess");
        if (LoginForm)
            LoginForm.OnLogined -= OnLoginComplete;
        TutorialProgress.Take(result.ProfileID);
        Game.Current.Preferences.SetString(Device.LastPlayer, result.ProfileID);
        if (AskPlayer?.Invoke(GoOn) != true)
        {
            ReadAccount();
            return;
        }
        Popups.HideLoadingPopup();
        if (LoginForm)
            LoginForm.HideWindow();

        static void GoOn()
        {
            Popups.ShowLoadingPopup();
            ReadAccount();
        }
    }

    static void ReadAccount()
    {
        // The garage needs the username in the preferences, but the player may enter even if the account can't be read.
        PlayFabClientAPI.GetAccountInfo(
            new(),
            answer =>
            {
                var account = answer.AccountInfo ?? new();
                Log.Info($"PlayFab ID: {account.PlayFabId}");
                Game.Current.Preferences.SetString("Username", account.Username);
                EnterGarage();
            },
            error =>
            {
                Log.Warning($"PlayFabId alınamadı: {error.GenerateErrorReport()}");
                EnterGarage();
            }
        );
    }

    static void EnterGarage() => Game.Current.Scenes.LoadAsync(GarageScene);
}
