namespace Nimbo.UI;

/// <summary>The player's own profile: statistics, cars, and the picture that other players see.</summary>
public sealed partial class ProfileWindows : Component
{
    const string CarsCategory = "cars";

    [Authored]
    public ProfileTab[] AllTabes = [];

    [Authored]
    public SceneObject Info = null!;

    [Authored]
    public SceneObject Avatar = null!;

    [Authored]
    public Transform profileCarRoot = null!;

    /// <summary>Shows the player's picture. Pressing it opens the choice of pictures.</summary>
    [Authored]
    public Button profileButton = null!;

    [Authored]
    public Button customizePanelCloseButton = null!;

    [Authored]
    public AvatarDrawer Picture = null!;

    [Authored]
    public SceneObject customizePanel = null!;

    [Authored]
    public TextLabel winRateText = null!;

    [Authored]
    public TextLabel loseRateText = null!;

    [Authored]
    public TextLabel kmText = null!;

    [Authored]
    public TextLabel totalTimeText = null!;

    [Authored]
    public TextLabel levelText = null!;

    [Authored]
    public TextLabel fillBarLevelText = null!;

    [Authored]
    public Image fillBar = null!;

    /// <summary>The selected section, kept while the window is closed.</summary>
    [Runtime]
    public ProfileSection Section { get; private set; } = ProfileSection.INFO;

    [Runtime]
    public List<ProfileCarPrefab> profileCarPrefabList { get; } = [];

    static NimboProfileModule Profile => NimboModule.Get<NimboProfileModule>();

    protected override void OnCreated()
    {
        foreach (var tab in AllTabes)
            tab.SetSelectAction(OnTabSelected);
    }

    protected override void OnEnabled()
    {
        Hear(profileButton.OnClick, () => customizePanel.SetActive(true));
        Hear(customizePanelCloseButton.OnClick, CloseButtonClicked);
        Hear(Profile.OnAvatarUpdated, _ => DrawPicture());
        customizePanel.SetActive(false);
        DisplayView(Section);
        ShowLevel();
        ShowRecord([]);
        LoadRecord();
    }

    void LoadRecord() =>
        Profile.GetProfileDetail(
            new()
            {
                ProfileID = Profile.ProfileID,
                Constraints = new() { LoadStatistics = true },
            },
            answer =>
            {
                if (!IsActiveAndEnabled)
                    return;
                if (answer.IsSuccess)
                    ShowRecord(answer.Statistics?.Statistics ?? []);
                else
                    PageReloader.Retry(this, answer.Error!, LoadRecord);
            }
        );

    public void CloseWindow() => SceneObject.SetActive(false);

    public void OnTabSelected(string title)
    {
        Section = Enum.Parse<ProfileSection>(title, ignoreCase: true);
        DisplayView(Section);
    }

    public void DisplayView(ProfileSection section)
    {
        Info.SetActive(section == ProfileSection.INFO);
        Avatar.SetActive(section == ProfileSection.AVATAR);
        DrawPicture();
        NimboModule.Get<NimboInventoryModule>().GetInventory(OnGetInventory);
    }

    public void CloseButtonClicked()
    {
        DisplayView(Section);
        customizePanel.SetActive(false);
    }

    void DrawPicture() => Picture.LoadProfileAvatar(Profile.ProfileID, Profile.Avatar);

    void ShowLevel()
    {
        var level = Profile.CachedLevelInfo;
        levelText.Say("Lv {0}", level.CurrentLevel);
        fillBar.FillAmount = level.LevelProgress();
        fillBarLevelText.Text = level.Progress;
    }

    void ShowRecord(Dictionary<string, StatisticEntryInfo> statistics)
    {
        var (won, finished) = (Of(StatisticNames.RacesWon), Of(StatisticNames.RacesFinished));
        // Some races may have been won before the service began to count finished ones.
        var winRate = finished == 0 ? 0 : (int)MathF.Round(Math.Min(100f * won / finished, 100f));
        winRateText.Say("{0}%", winRate);
        loseRateText.Say("{0}%", finished == 0 ? 0 : 100 - winRate);
        kmText.Say("{0} km", Of(StatisticNames.Kilometres).Localized());
        var minutes = Of(StatisticNames.MinutesPlayed);
        totalTimeText.Say("{0} h {1} min", minutes / 60, minutes % 60);

        int Of(string name) => statistics.GetValueOrDefault(name)?.Value ?? 0;
    }

    void OnGetInventory(NimboGetInventoryResult answer)
    {
        if (!answer.IsSuccess || !IsActiveAndEnabled)
            return;
        var equipped = answer.EquippedItems.Select(static item => item.ItemID).ToHashSet();
        var cars = NimboModule.Get<NimboItemsModule>().AllItems.FindAll(static item => item.Category == CarsCategory);
        while (profileCarPrefabList.Count < cars.Count)
            profileCarPrefabList.Add(ProfileCarPrefab.Add(profileCarRoot));
        for (var i = 0; i < cars.Count; i++)
            profileCarPrefabList[i].Set(new(!equipped.Contains(cars[i].ItemID), cars[i].ItemID, cars[i].DisplayName));
    }
}
