using Nimbo;
using Nimbo.UI;
using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>
/// The lobby's top bar. On the garage page, it shows the player's profile; on other pages, a back button and the title. It also shows the
/// current car.
/// </summary>
public sealed partial class TopPanel : UIBasePanel
{
    const float CarTimeoutSeconds = 20f;

    public static TopPanel? Instance;

    [Authored]
    public CanvasGroup returnGarageArea = null!;

    [Authored]
    public CanvasGroup profileArea = null!;

    [Authored]
    public Button backButton = null!;

    [Authored]
    public Button profileButton = null!;

    [Authored]
    public Button settingsButton = null!;

    [Authored]
    public Button shopButton = null!;

    [Authored]
    public TextLabel usernameText = null!;

    [Authored]
    public TextLabel levelText = null!;

    [Authored]
    public TextLabel expText = null!;

    [Authored]
    public AvatarDrawer Avatar = null!;

    [Authored]
    public Image levelFillBar = null!;

    [Authored]
    public TextLabel localize = null!;

    [Authored]
    public SceneObject carArea = null!;

    [Authored]
    public TextLabel carText = null!;

    [Authored]
    public TextLabel classPPText = null!;

    [Authored]
    public Image carLogoImage = null!;

    [Authored]
    public ClassBadge classBadge = null!;

    /// <summary>Whether the bar belongs to the showroom, from where the player can only go back.</summary>
    public bool showroom;

    [Runtime]
    public IProfile NimboProfile { get; private set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        Instance = this;
        NimboProfile = NimboModule.Get<NimboProfileModule>();
    }

    protected override void OnEnabled()
    {
        HearPages();
        Hear(Events.UILobby.GarageCarSelected, _ => ShowCar());
        Hear(Events.UILobby.ShowRoomCarSelected, _ => ShowCar());
        Hear(Events.UILobby.UpgradedCategorySelected, _ => ShowCar());
        Hear(Events.Common.SavedUpgradeDatas, (_, _, player, _) =>
        {
            if (player == 0)
                ShowCar();
        });
        Hear(NimboProfile.OnDisplayNameUpdated, _ => DisplayName());
        Hear(NimboProfile.OnPlayerExperienceUpdated, _ => DisplayLevelData());
        Hear(NimboProfile.OnAvatarUpdated, _ => DrawAvatar());
        Hear(Localization.Changed, () =>
        {
            DisplayLevelData();
            ShowCar();
        });
        Hear(backButton.OnClick, BackButtonClicked);
        Hear(profileButton.OnClick, ProfileButtonClicked);
        Hear(settingsButton.OnClick, Events.UILobby.SettingsButtonClicked.Call);
        Hear(shopButton.OnClick, StoreButtonClick);
        if (!showroom)
            Hear(NimboModule.Get<NimboCurrencyModule>().OnBuyCurrencyClicked, BuyMoney);
        DisplayLevelData(); // The level may have changed while the bar was hidden.
        DrawAvatar();
    }

    protected override void OnStart()
    {
        // The settings page and the store exist only in the garage.
        settingsButton.SceneObject.SetActive(!showroom);
        shopButton.SceneObject.SetActive(!showroom);
        if (showroom)
            ShowRoomShowed();
        else
            GarageButtonClicked();
        DisplayName();
        DisplayLevelData();
        PlaceAccountIcon();
        ShowCar();
        if (!PlayFabClientAPI.IsClientLoggedIn())
            return; // The scene was opened directly, without signing in.
        NimboProfile.GetAccountInfo(_ => DisplayName());
        if (!NimboScriptable.Get<AuthData>().PreloadLevelData)
            NimboProfile.GetProfileLevelDetail(_ => DisplayLevelData());
    }

    // ---- The player ----

    void DisplayName()
    {
        usernameText.Text = NimboProfile.DisplayName;
        Game.Current.Preferences.SetString("Username", NimboProfile.DisplayName);
    }

    void DisplayLevelData()
    {
        var level = NimboProfile.CachedLevelInfo;
        levelText.Say("Lvl {0}", level.CurrentLevel);
        expText.Text = level.Progress;
        levelFillBar.FillAmount = level.LevelProgress();
    }

    /// <summary>Moves the account icon next to the player's name, so that both are shown and hidden together.</summary>
    void PlaceAccountIcon()
    {
        if (ProfileIcon.Instance.Alive() is not { } icon)
            return;
        icon.Transform.SetParent(profileArea.Transform, keepWorldPose: false);
        icon.At(0f, 0.5f, profileArea.RectOf().Size.X + 12f);
    }

    void DrawAvatar() => Avatar.DisplaySpriteAvatar(NimboProfile.Avatar?.AvatarID);

    // ---- The car ----

    /// <summary>Waits for the car manager, which needs a moment to load the current car.</summary>
    async void ShowCar()
    {
        if (showroom)
            return; // The showroom's page shows more.
        await Delay.NextFrame(this);
        await Delay.Until(
            static () => CarManager.Instance.Alive() is { carItemEquipped: true, currentCarProperties: not null },
            CarTimeoutSeconds,
            this
        );
        var car = CarManager.Instance.Alive()?.currentCarProperties.Alive();
        carArea.SetActive(car);
        if (!car)
            return;
        carText.Text = car._carData.carName;
        carLogoImage.Sprite = car.carLogo;
        carLogoImage.SceneObject.SetActive(car.carLogo);
        classBadge.Show(car._carData.cls);
        classPPText.Text = $"PP {car._carData.ppBase.Localized()}";
    }

    public void StoreButtonClick() => Events.UILobby.StoreButtonClicked.Call();

    void BuyMoney(string code)
    {
        new PopupViewer().CloseAllExceptCovers(); // The money display can also be clicked while a window is open.
        StoreButtonClick();
        if (StorePanel.Instance)
            StorePanel.Instance.ShowPacksOf(code);
    }
}
