using Nimbo.UI;

namespace ZarnStudios;

/// <summary>
/// Holds every page and panel of the game scene and switches between them. Panels that a scene doesn't have stay null.
/// </summary>
public sealed partial class GamePlayUIManager : Component
{
    public static GamePlayUIManager? Instance;

    // ---- The lobby's pages ----

    public GaragePanel? garagePanel;
    public CustomizePanel? customizePanel;
    public UpgradePanel? upgradePanel;
    public InventoryPanel? inventoryPanel;
    public TopPanel? topPanel;
    public SelectModePanel? selectModePanel;
    public GoalsPanel? goalsPanel;
    public RewardsPanel? rewardsPanel;
    public SettingsPanel? settingsPanel;
    public StorePanel? storePanel;
    public ProfilePanel? profilePanel;
    public PopupPanel? popupPanel;

    // ---- Driving, and what follows it ----

    public CharacterGPPanel? characterGpPanel;
    public CarDrivePanel? carDrivePanel;

    /// <summary>The part of the driving display that is dimmed while the result of a race shows.</summary>
    public CanvasGroup? carPanel;
    public RaceFinishedPanel? raceFinishedPanel;
    public GenericRewardPanel? genericRewardPanel;
    public RaceLeaderBoardPanel? raceLeaderBoardPanel;
    public StoryMissionPanel? storyMissionPanel;
    public ParkLastPanel? parkLastPanel;
    public RaceCPMissedPanel? raceCPMissedPanel;
    public GamePhonePanel? gamePhonePanel;
    public StreetWardrobe? streetWardrobe;
    public MissionFailedLastPanel? missionFailedLastPanel;

    // ---- Covers ----

    /// <summary>Covers the whole picture.</summary>
    public Image? fadeLoadingScreen;

    /// <summary>Dims the page while data is fetched.</summary>
    public SceneObject? dataLoadingPanel;

    /// <summary>True while the game world runs.</summary>
    public bool gameStarted;

    /// <summary>The player sits in a car.</summary>
    [Runtime]
    public bool onVehicle;

    protected override void OnCreated()
    {
        Instance = this;
        panelEnum = PanelEnum.Garage;
        Game.Current.Figures.Offer("page", this, static () => (int)panelEnum);
    }

    protected override void OnEnabled()
    {
        HearPages();
        HearDriving();
        HearEndings();
        Hear(Events.Common.PopupPanelShowed, PopupPanelShowed);
        Hear(Events.Common.PopUpPanelHided, PopUpPanelHided);
    }

    protected override void OnStart() => ShowMoney(!gameStarted);

    /// <summary>The bar stays for the whole run; a driver doesn't need it.</summary>
    static void ShowMoney(bool isShown)
    {
        if (CurrencyPanel.Instance)
            CurrencyPanel.Instance.IsShown = isShown;
    }

    void PopupPanelShowed(PopupPanel.PopUpEnum kind)
    {
        if (!popupPanel || popupPanel.isBuying)
            return; // How the purchase ends is told first.
        popupPanel.Show();
        popupPanel.Init(kind, "");
    }

    void PopUpPanelHided()
    {
        if (popupPanel)
            popupPanel.Hide();
    }

    /// <summary>Does nothing when this component is gone by then.</summary>
    async void After(float seconds, Action call)
    {
        await Delay.Milliseconds((int)(seconds * 1000f), this);
        call();
    }
}
