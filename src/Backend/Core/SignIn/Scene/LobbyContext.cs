using Nimbo.UI;

namespace Nimbo;

/// <summary>Shows the profile and money over the lobby, and returns to the sign-in scene when the player signs out.</summary>
public sealed class LobbyContext : Component
{
    /// <summary>Name of the scene to return to.</summary>
    [Authored]
    public string LoginScene = "";

    [Runtime]
    IAuth NimboAuth = null!;

    protected override void OnEnabled()
    {
        NimboAuth = NimboModule.Get<NimboAuthModule>();
        Init();
        Hear(NimboAuth.OnLogoutEvent, OnUserLogout);
    }

    public void Init()
    {
        if (NimboScriptable.Get<ProfilePrefabs>().ProfileIcon is { } icon)
            ShowBehind(icon);
        SceneObject.GetOrAddComponent<MoneyBarVisibility>();
    }

    public void OnUserLogout(BaseAuthResult result) => Game.Current.Scenes.LoadAsync(LoginScene);

    /// <summary>Opens a window one position further back, so that the frontmost one stays in front.</summary>
    static void ShowBehind(SceneObject template)
    {
        var window = UIView.ShowWindow(template).Transform;
        window.SiblingIndex = Math.Max(0, window.SiblingIndex - 1);
    }
}
