using Nimbo.UI;

namespace Nimbo;

/// <summary>Puts profile and money over the lobby, and leaves it when the player logs out.</summary>
public sealed class LobbyContext : Component
{
    /// <summary>The name of the scene to return to.</summary>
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
        SceneObject.GetOrAddComponent<MoneyInSight>();
    }

    public void OnUserLogout(BaseAuthResult result) => Game.Current.Scenes.LoadAsync(LoginScene);

    /// <summary>One place back, so that what was in front stays there.</summary>
    static void ShowBehind(SceneObject template)
    {
        var window = UIView.ShowWindow(template).Transform;
        window.SiblingIndex = Math.Max(0, window.SiblingIndex - 1);
    }
}
