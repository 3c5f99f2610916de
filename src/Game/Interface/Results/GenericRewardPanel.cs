using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>
/// Shows what a drive has earned as stacks of cards, then the way on. It is paid as soon as the drive is over, long before this
/// page opens; also what the calendar and the store give was paid before.
/// </summary>
public sealed partial class GenericRewardPanel : UISubPanel
{
    public RaceGenericPanel? _raceGenericPanel;
    public StoryGenericPanel? _storyGenericPanel;
    public RewardContinuePanel? _continuePanel;

    [Authored]
    public Button homeButton = null!,
        leaderBoardButton = null!;

    /// <summary>What the shown rewards are for.</summary>
    [Runtime]
    public bool race,
        story;

    /// <summary>Goes up with each opening: what an earlier one still waits for is over.</summary>
    [Runtime]
    int opening;

    /// <summary>The player can go on.</summary>
    public bool IsWayOnOpen =>
        _raceGenericPanel.Alive()?.IsActiveAndEnabled == true
        || _storyGenericPanel.Alive()?.IsActiveAndEnabled == true
        || homeButton.IsActiveAndEnabled;

    /// <summary>After a drive money lies over the page, and grows; in the lobby the page lies over all windows.</summary>
    const int OrderAfterDrive = 15,
        OrderInLobby = 40;

    protected override void OnEnabled()
    {
        Hear(homeButton.OnClick, HomeButtonClicked);
        Hear(leaderBoardButton.OnClick, HomeButtonClicked);
        Hear(NimboModule.Get<NimboEarningsModule>().OnTaken, ShowLatePay);
    }

    // ---- What is shown ----

    /// <summary>The reward of the player's place.</summary>
    public async void InitRace()
    {
        Open(isRace: true, isStory: false);
        var own = opening;
        await ShowEarned();
        if (own != opening)
            return;
        // Who has found the showroom by himself has nothing left to learn.
        if (
            PrefManager._Instance!.GetTutorialLevel() == TutorialLevel.ThirdRace
            && CarManager.Instance.Alive()?.AllInventoryCarItems.Count > 1
        )
            PrefManager._Instance.SetTutorialLevel(TutorialLevel.Over);
        if (NextLesson is { } lesson)
        {
            Events.UITutorial.ShowTutorial.Call(lesson);
            return;
        }
        ShowNextPage();
        if (_raceGenericPanel)
            _raceGenericPanel.Open();
    }

    /// <summary>
    /// The lesson that begins after the race; none behind the tutorial, nor after a race with others: lessons lead on alone.
    /// </summary>
    static int? NextLesson =>
        GamePlayManager.Mode == GamePlayManager.GameModeEnum.onlineRace
            ? null
            : PrefManager._Instance!.GetTutorialLevel() switch
            {
                TutorialLevel.NewPlayer => 3,
                // The game was closed before the upgrade lesson: it comes after this race.
                TutorialLevel.SecondRace or TutorialLevel.Upgrade => 5,
                TutorialLevel.ThirdRace => 8,
                _ => null,
            };

    /// <summary>The reward of a won story mission or a parking level.</summary>
    public async void InitStory()
    {
        Open(isRace: false, isStory: GamePlayManager.Mode == GamePlayManager.GameModeEnum.story);
        var own = opening;
        await ShowEarned();
        if (own != opening)
            return;
        if (story && _storyGenericPanel)
        {
            ShowNextPage();
            _storyGenericPanel.Open();
            return;
        }
        homeButton.SceneObject.SetActive(true);
        Game.Current.Interface.Focused = homeButton;
    }

    public async void InitCalendar()
    {
        Open(isRace: false, isStory: false);
        var own = opening;
        if (CalendarWindow.Instance.Alive() is { } calendar)
            await ShowRow(
                string.IsNullOrEmpty(calendar.rewardItemCount)
                    ? Row(calendar.rewardCurKey, (int)calendar.rewardCurValue)
                    : Row(calendar.rewardItem, int.TryParse(calendar.rewardItemCount, out var count) ? count : 1),
                0,
                1
            );
        if (own == opening && _continuePanel)
            _continuePanel.Open();
    }

    /// <summary>A pack that the store has paid out.</summary>
    public void InitStorePrefab(string rewardTypeSTR, int rewardCount)
    {
        Open(isRace: false, isStory: false);
        if (_continuePanel)
            _continuePanel.Open();
        _ = ShowRow(Row(rewardTypeSTR, rewardCount), 0, 1);
    }

    static EarnedThing Row(string? type, int count) => new() { Type = type ?? "", Count = count };

    void Open(bool isRace, bool isStory)
    {
        opening++;
        (race, story, earned, bonusIndex) = (isRace, isStory, null, NoBonus);
        (firstShown, isComplete) = (0, false);
        TellWhetherPaid();
        ClearCards();
        HideParts();
        var isAfterDrive = GamePlayUIManager.Instance is { IsDestroyed: false, gameStarted: true };
        Canvas.Of(Transform)!.SortingOrder = isAfterDrive ? OrderAfterDrive : OrderInLobby;
        this.ComeIn();
    }

    /// <summary>The ways on.</summary>
    public void HideParts()
    {
        if (_raceGenericPanel)
            _raceGenericPanel.SceneObject.SetActive(false);
        if (_storyGenericPanel)
            _storyGenericPanel.SceneObject.SetActive(false);
        if (_continuePanel)
            _continuePanel.SceneObject.SetActive(false);
        homeButton.SceneObject.SetActive(false);
        leaderBoardButton.SceneObject.SetActive(false);
    }

    /// <summary>A won bonus comes before the results; a mission has none.</summary>
    void ShowNextPage()
    {
        leaderBoardButton.GetComponentInChildren<TextLabel>(includeInactive: true)!.Say(bonusIndex == NoBonus ? "RESULTS" : "BONUS");
        leaderBoardButton.SceneObject.SetActive(race || bonusIndex != NoBonus);
    }

    async void ShowBonusPage()
    {
        var (own, row) = (opening, earned!.Sums[bonusIndex]);
        (firstShown, bonusIndex, isComplete) = (bonusIndex, NoBonus, false);
        ShowNextPage();
        ClearCards();
        BringCar([row]);
        await ShowRow(row, 0, 1);
        if (own == opening)
            isComplete = true;
    }

    // ---- Leaving ----

    /// <summary>What arrives from now on is told elsewhere.</summary>
    public override void Hide()
    {
        base.Hide();
        (earned, bonusIndex) = (null, NoBonus);
        opening++;
    }

    public void HomeButtonClicked()
    {
        if (GamePlayManager.Mode == GamePlayManager.GameModeEnum.parking)
        {
            Hide();
            SceneObject.SetActive(false);
            if (GamePlayUIManager.Instance.Alive()?.parkLastPanel.Alive() is not { } end)
                return;
            end.Show();
            end.Init(true);
        }
        else if (bonusIndex != NoBonus)
            ShowBonusPage();
        else if (race)
            Events.UIGamePlay.ShowRaceLB1.Call();
        else if (ResetManager.Instance)
            ResetManager.Instance.Reset();
    }
}
