using ZarnStudios.UIBase;
using PanelEnum = ZarnStudios.GamePlayUIManager.PanelEnum;

namespace ZarnStudios;

/// <summary>What shall it be: career, free drive, an online race, a room of one's own? Next opens the page of the chosen mode.</summary>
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
    public Button nextButton = null!,
        nextFreeDriveButton = null!;

    [Authored]
    public Button freeDriveButton = null!,
        careerButton = null!,
        customButton = null!,
        onlineButton = null!;

    /// <summary>The cards and the way on; a mode's page takes their place.</summary>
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
        // While he reads on, the city is made.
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

    /// <summary>Straight to those who wait for him.</summary>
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
        page.ComeIn();
    }

    static void SetMode(GamePlayManager.GameModeEnum mode)
    {
        if (GamePlayManager.Instance)
            GamePlayManager.Instance.gameModeEnum = mode;
    }

    /// <summary>Whoever leaves the custom page must not stay in its mode.</summary>
    void BackToModes()
    {
        HideModePages();
        SetMode(GamePlayManager.GameModeEnum.openworld);
        GamePlayUIManager.panelEnum = PanelEnum.SelectMode;
        choices.SetActive(true);
        this.ComeIn();
    }

    /// <summary>Whoever goes to other pages must not be waited for, nor be drawn into a match there.</summary>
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

    /// <summary>Back to the garage from wherever the player was. His choice of the mode stays.</summary>
    public void ResetAllPanel()
    {
        HideModePages();
        if (TopPanel.Instance)
            TopPanel.Instance.GarageButtonClicked();
        Events.UILobby.GarageButtonClicked.Call();
    }
}
