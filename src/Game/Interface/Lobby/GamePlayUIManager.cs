namespace ZarnStudios;

/// <summary>Holds every page and panel of the game scene and switches between them.</summary>
public partial class GamePlayUIManager : Component
{
    public static GamePlayUIManager? Instance;

    public CarDrivePanel? carDrivePanel;
    public CharacterGPPanel? characterGpPanel;
    public RaceFinishedPanel? raceFinishedPanel;
    public GenericRewardPanel? genericRewardPanel;
    public ParkLastPanel? parkLastPanel;
    public PopupPanel? popupPanel;
    /// <summary>Covers the whole picture.</summary>
    public Image? fadeLoadingScreen;
    /// <summary>True while the game world runs.</summary>
    public bool gameStarted;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        Hear(Events.Common.PopupPanelShowed, PopupPanelShowed);
        Hear(Events.Common.PopUpPanelHided, PopUpPanelHided);
    }

    void PopupPanelShowed(PopupPanel.PopUpEnum kind)
    {
        if (!popupPanel) return;
        popupPanel.Show();
        popupPanel.Init(kind, "");
    }

    void PopUpPanelHided()
    {
        if (popupPanel) popupPanel.Hide();
    }
}
