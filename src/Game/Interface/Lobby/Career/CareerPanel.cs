using ZarnStudios.UIBase;
using PanelEnum = ZarnStudios.GamePlayUIManager.PanelEnum;

namespace ZarnStudios;

/// <summary>The page with the career's three branches. The next button opens the list of the chosen one.</summary>
public sealed class CareerPanel : UIBasePanel
{
    public enum CareerEnum
    {
        story = 0,
        racing = 1,
        parking = 2,
    }

    [Authored]
    public CareerStoryPanel careerStoryPanel = null!;

    [Authored]
    public CareerRacingPanel careerRacingPanel = null!;

    [Authored]
    public CareerParkingPanel careerParkingPanel = null!;

    [Authored]
    public Button nextButton = null!;

    [Authored]
    public Button storyButton = null!;

    [Authored]
    public Button racingButton = null!;

    [Authored]
    public Button parkingButton = null!;

    [Authored]
    public SceneObject choices = null!;

    public CareerEnum careerEnum = CareerEnum.racing;

    protected override void OnEnabled()
    {
        Hear(nextButton.OnClick, NextButtonClicked);
        Hear(storyButton.OnClick, () => Choose(CareerEnum.story));
        Hear(racingButton.OnClick, RacingButtonClicked);
        Hear(parkingButton.OnClick, () => Choose(CareerEnum.parking));
        Hear(Events.UILobby.BackCareerStoryButtonClicked, BackToBranches);
        choices.SetActive(true);
        Choose(careerEnum);
    }

    public void RacingButtonClicked() => Choose(CareerEnum.racing);

    void Choose(CareerEnum branch)
    {
        careerEnum = branch;
        var chosen = branch switch
        {
            CareerEnum.story => storyButton,
            CareerEnum.racing => racingButton,
            _ => parkingButton,
        };
        SelectModeButton.Choose(chosen, storyButton, racingButton, parkingButton);
    }

    void NextButtonClicked()
    {
        choices.SetActive(false);
        (UIBasePanel page, GamePlayUIManager.panelEnum) = careerEnum switch
        {
            CareerEnum.story => ((UIBasePanel)careerStoryPanel, PanelEnum.CareerStory),
            CareerEnum.racing => (careerRacingPanel, PanelEnum.CareerRacing),
            _ => (careerParkingPanel, PanelEnum.CareerParking),
        };
        page.Show();
        page.SlideIn();
        if (careerEnum == CareerEnum.story)
            Events.UILobby.CareerStoryPanelShowed.Call();
        if (TopPanel.Instance)
            TopPanel.Instance.HideProfileArea();
    }

    void BackToBranches()
    {
        HideSubPages();
        GamePlayUIManager.panelEnum = PanelEnum.Career;
        choices.SetActive(true);
        this.SlideIn();
    }

    public void HideSubPages()
    {
        careerStoryPanel.Hide();
        careerRacingPanel.Hide();
        careerParkingPanel.Hide();
    }

    public static CareerPanel Add(Component canvas)
    {
        var page = LobbyLook.Page(canvas, "Career");
        var choices = Kit.Area(page, "Choices").Filling();
        var cards = LobbyLook.Cards(choices, cardHeight: 420f).Content!;
        return page
            .SceneObject.AddComponent<CareerPanel>(p =>
            {
                p.choices = choices.SceneObject;
                p.racingButton = SelectModeButton.Add(cards, "career-racing", "RACING", "Three rivals, one winner");
                p.parkingButton = SelectModeButton.Add(cards, "career-parking", "PARKING", "Steady hands, tight gaps");
                p.storyButton = SelectModeButton.Add(cards, "career-story", "STORY", "Friends, police, and a plan");
                p.nextButton = LobbyLook.NextButton(choices, "NEXT");
                p.careerStoryPanel = CareerStoryPanel.Add(canvas);
                p.careerRacingPanel = CareerRacingPanel.Add(canvas);
                p.careerParkingPanel = CareerParkingPanel.Add(canvas);
            })
            .Hidden();
    }
}
