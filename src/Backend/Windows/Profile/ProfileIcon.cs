namespace Nimbo.UI;

/// <summary>
/// The lobby's button for the player's account. It also shows the name, level, and avatar if its template has widgets for them.
/// </summary>
public sealed class ProfileIcon : Component
{
    /// <summary>The most recently created icon.</summary>
    public static ProfileIcon? Instance;

    public TextLabel? NickNameLabel;
    public TextLabel? LevelLabel;
    public TextLabel? ExpLabel;
    public Slider? ExpSlider;
    public AvatarDrawer? Avatar;

    [Authored]
    public CanvasGroup Group = null!;

    [Runtime]
    public IProfile NimboProfile { get; private set; } = null!;

    [Runtime]
    public ProfilePrefabs Prefabs { get; private set; } = null!;

    protected override void OnCreated()
    {
        Instance = this;
        NimboProfile = NimboModule.Get<NimboProfileModule>();
        Prefabs = NimboScriptable.Get<ProfilePrefabs>();
    }

    protected override void OnEnabled()
    {
        Hear(NimboProfile.OnDisplayNameUpdated, _ => DisplayName());
        Hear(NimboProfile.OnPlayerExperienceUpdated, _ => DisplayLevelData());
        Hear(NimboProfile.OnAvatarUpdated, _ => DrawAvatar());
        DisplayName();
        DisplayLevelData();
        DrawAvatar();
    }

    public void DisplayName()
    {
        if (NickNameLabel)
            NickNameLabel!.Text = NimboProfile.DisplayName;
    }

    public void DisplayLevelData()
    {
        var level = NimboProfile.CachedLevelInfo;
        if (LevelLabel)
            LevelLabel!.Text = level.CurrentLevel.ToString();
        if (ExpLabel)
            ExpLabel!.Text = level.Progress;
        if (ExpSlider)
            ExpSlider!.SetSilently(level.LevelProgress());
    }

    public void DrawAvatar()
    {
        if (Avatar)
            Avatar!.LoadProfileAvatar(NimboProfile.ProfileID, NimboProfile.Avatar);
    }

    public void ShowAccountInfo() => UIView.ShowWindow(Prefabs.AccountForm);

    public void ShowRedeemINPanel() => Show(false);

    public void RedeemINBackButtonClicked() => Show(true);

    public void EnterPhotoMode() => Show(false);

    public void HidePhotoMode() => Show(true);

    /// <summary>Shows or hides the icon. It can't be pressed while hidden.</summary>
    void Show(bool on) => (Group.Opacity, Group.Interactable, Group.BlocksPointer) = (on ? 1f : 0f, on, on);

    /// <summary>
    /// Builds a small button without the player's name, level, and avatar. The top bar already shows them, and also positions the button.
    /// </summary>
    internal static void Build(RectTransform root)
    {
        root.Sized(150f, 54f).At(0f, 1f);
        var icon = root.SceneObject.AddComponent<ProfileIcon>(p => p.Group = root.SceneObject.AddComponent<CanvasGroup>());
        var button = Kit.Button(root, "Account").Filling();
        button.Transform.Find("Content")!.GetComponent<RectTransform>()!.Stretch(12f, 0f, 12f, 0f);
        button.Calls(icon, nameof(ShowAccountInfo));
    }
}
