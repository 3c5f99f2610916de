using Nimbo;

namespace ZarnStudios;

/// <summary>Signs the player in to the lobby chat: automatically at the start, and with a button after they have left it.</summary>
public sealed class LoginScreenUI : Component
{
    /// <summary>Time that the service needs between signing out and signing in again.</summary>
    const int PauseMilliseconds = 2000;

    [Authored]
    public Button LoginButton = null!;

    [Runtime]
    bool isLoggingIn;

    protected override void OnEnabled() => Hear(LoginButton.OnClick, LoginToChatService);

    protected override void OnStart()
    {
        if (PlayFabClientAPI.IsClientLoggedIn())
            LoginToChatService(); // Players aren't signed in if the scene was opened directly.
    }

    public async void LoginToChatService()
    {
        if (isLoggingIn || Game.Current.Outside.VoiceChat is not { } chat)
            return;
        isLoggingIn = true;
        LoginButton.Interactable = false;
        try
        {
            if (chat.IsLoggedIn)
            {
                await chat.LogOut();
                await Delay.Milliseconds(PauseMilliseconds, this);
            }
            var name = Game.Current.Preferences.GetString("Username");
            await VoiceChatManager.Instance.InitializeAsync(name);
            await chat.LogIn(name);
        }
        catch (ChatRefusal refusal)
        {
            Log.Warning("The lobby chat can't be joined: " + refusal.Message);
        }
        finally
        {
            isLoggingIn = false;
            if (LoginButton)
                LoginButton.Interactable = true;
        }
    }
}
