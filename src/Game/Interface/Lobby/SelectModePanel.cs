using ZarnStudios.UIBase;
using PanelEnum = ZarnStudios.GamePlayUIManager.PanelEnum;

namespace ZarnStudios;

/// <summary>
/// The page to choose a mode: career, free drive, an online race, or a custom room. The next button starts free drive at once, and opens a
/// page for any other mode.
/// </summary>
public sealed partial class SelectModePanel : UIBasePanel
{
    public enum SelectModeEnum
    {
        freeDrive = 0,
        career = 1,
        custom = 2,
        online = 3,
    }

    [Authored]
    public CareerPanel careerPanel = null!;

    [Authored]
    public OnlinePanel onlinePanel = null!;

    [Authored]
    public CustomPanel customPanel = null!;

    [Authored]
    public Button nextButton = null!;

    [Authored]
    public Button nextFreeDriveButton = null!;

    [Authored]
    public Button freeDriveButton = null!;

    [Authored]
    public Button careerButton = null!;

    [Authored]
    public Button customButton = null!;

    [Authored]
    public Button onlineButton = null!;

    /// <summary>The mode cards and the next buttons. Hidden while a mode's page is open.</summary>
    [Authored]
    public SceneObject choices = null!;

    public SelectModeEnum selectModeEnum = SelectModeEnum.career;

    protected override void OnEnabled()
    {
        Hear(nextButton.OnClick, NextButtonClicked);
        Hear(nextFreeDriveButton.OnClick, EnterCity);
        Hear(freeDriveButton.OnClick, () => Choose(SelectModeEnum.freeDrive));
        Hear(careerButton.OnClick, () => Choose(SelectModeEnum.career));
        Hear(customButton.OnClick, () => Choose(SelectModeEnum.custom));
        Hear(onlineButton.OnClick, () => Choose(SelectModeEnum.online));
        Hear(Events.UILobby.BackCareerButtonClicked, BackToModes);
        Hear(Events.UILobby.BackCustomButtonClicked, BackToModes);
        Hear(Events.UILobby.BackOnlineButtonClicked, BackToModes);
        choices.SetActive(true);
        Choose(selectModeEnum);
    }

    void Choose(SelectModeEnum mode)
    {
        selectModeEnum = mode;
        // Generate the city while the player is still reading.
        if (mode == SelectModeEnum.freeDrive && PlaceKeeper.Instance)
            PlaceKeeper.Instance.Prepare(CityGround.Scenery);
        nextFreeDriveButton.SceneObject.SetActive(mode == SelectModeEnum.freeDrive);
        nextButton.SceneObject.SetActive(mode != SelectModeEnum.freeDrive);
        var chosen = mode switch
        {
            SelectModeEnum.freeDrive => freeDriveButton,
            SelectModeEnum.career => careerButton,
            SelectModeEnum.custom => customButton,
            _ => onlineButton,
        };
        SelectModeButton.Choose(chosen, freeDriveButton, careerButton, customButton, onlineButton);
    }

    void EnterCity()
    {
        if (OnlineGameSpawner.Instance)
            OnlineGameSpawner.Instance.EnterCity();
    }

    void NextButtonClicked()
    {
        choices.SetActive(false);
        switch (selectModeEnum)
        {
            case SelectModeEnum.career:
                Open(careerPanel, PanelEnum.Career);
                Events.UILobby.CareerPanelShowed.Call();
                break;
            case SelectModeEnum.custom:
                SetMode(GamePlayManager.GameModeEnum.custom);
                Open(customPanel, PanelEnum.Custom);
                Events.UILobby.CustomPanelShowed.Call();
                break;
            case SelectModeEnum.online:
                onlinePanel.Init();
                SetMode(GamePlayManager.GameModeEnum.onlineRace);
                Open(onlinePanel, PanelEnum.Online);
                Events.UILobby.OnlinePanelShowed.Call();
                break;
        }
    }

    /// <summary>Opens the online page and joins the match that was found.</summary>
    public void OpenFoundMatch(Guid match)
    {
        Choose(SelectModeEnum.online);
        NextButtonClicked();
        onlinePanel.StartFoundMatch(match);
    }

    static void Open(FadingPanel page, PanelEnum value)
    {
        page.Show();
        GamePlayUIManager.panelEnum = value;
        page.SlideIn();
    }

    static void SetMode(GamePlayManager.GameModeEnum mode)
    {
        if (GamePlayManager.Instance)
            GamePlayManager.Instance.gameModeEnum = mode;
    }

    /// <summary>Returns to the choice of modes, and resets the game mode that the custom or online page has set.</summary>
    void BackToModes()
    {
        HideModePages();
        SetMode(GamePlayManager.GameModeEnum.openworld);
        GamePlayUIManager.panelEnum = PanelEnum.SelectMode;
        choices.SetActive(true);
        this.SlideIn();
    }

    /// <summary>
    /// Leaves the match server when the player opens other pages. Otherwise, other players would wait for this one, or a match could start
    /// while the player is busy elsewhere.
    /// </summary>
    public static void LeaveServer()
    {
        SetMode(GamePlayManager.GameModeEnum.openworld);
        if (OnlineGameSpawner.Instance)
            OnlineGameSpawner.Instance.LeaveServer();
    }

    public void HideModePages()
    {
        careerPanel.Hide();
        careerPanel.HideSubPages();
        onlinePanel.Hide();
        onlinePanel._waitingScreenOnlinePanel.Hide();
        customPanel.Hide();
        customPanel.HideAreas();
    }

    /// <summary>Returns to the garage from any page. The chosen mode is kept.</summary>
    public void ResetAllPanel()
    {
        HideModePages();
        if (TopPanel.Instance)
            TopPanel.Instance.GarageButtonClicked();
        Events.UILobby.GarageButtonClicked.Call();
    }
}
