using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>The page with the player's level, the milestones' rewards, and the player's profile.</summary>
public sealed class ProfilePanel : UIBasePanel, ILobbyPage
{
    public static ProfilePanel? Instance;

    [Authored]
    public Toggle levelButton = null!;

    [Authored]
    public Toggle profileButton = null!;

    [Authored]
    public ProfileLevelPanel _profileLevelPanel = null!;

    [Authored]
    public ProfileInheritPanel _profileInheritPanel = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        Instance = this;
    }

    protected override void OnEnabled() => Hear(levelButton.OnValueChanged, ShowTab);

    public void Init()
    {
        levelButton.IsOn = true;
        ShowTab(isLevel: true);
    }

    void ShowTab(bool isLevel)
    {
        if (isLevel)
        {
            _profileInheritPanel.Hide();
            _profileLevelPanel.Show();
            _profileLevelPanel.Init();
        }
        else
        {
            _profileLevelPanel.Hide();
            _profileInheritPanel.Show();
            _profileInheritPanel.Init();
        }
    }

    public static ProfilePanel Add(Component canvas)
    {
        var page = LobbyLook.Page(canvas, "Profile page");
        var pane = Kit.SidePane(page, LobbyLook.SideWidth);
        var tabs = LobbyLook.Tabs(pane, "LEVEL", "PROFILE");
        var content = Kit.Area(pane, "Content").Filling(Sizes.Margin, Sizes.Margin, Sizes.Margin, 100f);
        return page
            .SceneObject.AddComponent<ProfilePanel>(p =>
            {
                p.levelButton = tabs[0];
                p.profileButton = tabs[1];
                p._profileLevelPanel = ProfileLevelPanel.Add(content);
                p._profileInheritPanel = ProfileInheritPanel.Add(content);
            })
            .Hidden();
    }
}
