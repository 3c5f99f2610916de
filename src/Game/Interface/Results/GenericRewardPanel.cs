using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>
/// Shows the rewards of a drive as stacks of cards, and then the buttons to continue. The page itself pays nothing: a drive is paid as soon
/// as it's over, and rewards from the calendar and the store are already paid when the page opens.
/// </summary>
public sealed partial class GenericRewardPanel : UISubPanel
{
    public RaceGenericPanel? _raceGenericPanel;
    public StoryGenericPanel? _storyGenericPanel;
    public RewardContinuePanel? _continuePanel;

    [Authored]
    public Button homeButton = null!;

    [Authored]
    public Button leaderBoardButton = null!;

    /// <summary>Whether the rewards are for a race.</summary>
    [Runtime]
    public bool race;

    /// <summary>Whether the rewards are for a story mission.</summary>
    [Runtime]
    public bool story;

    /// <summary>Whether the player can continue.</summary>
    public bool CanContinue =>
        _raceGenericPanel.Alive()?.IsActiveAndEnabled == true
        || _storyGenericPanel.Alive()?.IsActiveAndEnabled == true
        || homeButton.IsActiveAndEnabled;

    /// <summary>Sorting order after a drive: below the money, which counts up.</summary>
    const int OrderAfterDrive = 15;

    /// <summary>Sorting order in the lobby: above all windows.</summary>
    const int OrderInLobby = 40;

    protected override void OnEnabled()
    {
        Hear(homeButton.OnClick, HomeButtonClicked);
        Hear(leaderBoardButton.OnClick, HomeButtonClicked);
        Hear(NimboModule.Get<NimboEarningsModule>().OnTaken, ShowLatePay);
    }

    // ---- What is shown ----

    /// <summary>Shows the reward for the player's position.</summary>
    public async void InitRace()
    {
        Open(isRace: true, isStory: false);
        await ShowEarned();
        if (NextLesson is { } lesson)
        {
            Events.UITutorial.ShowTutorial.Call(lesson);
            // The lesson leads on to the next page, unless the player skips the tutorial.
            await Delay.Until(static () => NextLesson is null, float.PositiveInfinity, cards);
        }
        leaderBoardButton.SceneObject.SetActive(true);
        if (_raceGenericPanel)
            _raceGenericPanel.Open();
    }

    /// <summary>The step of the tutorial that starts after the race, or null. A player who has skipped the tutorial gets none.</summary>
    static int? NextLesson => TutorialPanel.Instance is { IsActiveAndEnabled: true } tutorial ? tutorial.StepAfterRace : null;

    /// <summary>Shows the reward for a story mission or a parking stage.</summary>
    public async void InitStory()
    {
        Open(isRace: false, isStory: GamePlayManager.Mode == GamePlayManager.GameModeEnum.story);
        await ShowEarned();
        if (story && _storyGenericPanel)
        {
            _storyGenericPanel.Open();
            return;
        }
        homeButton.SceneObject.SetActive(true);
        Game.Current.Interface.Focused = homeButton;
    }

    public async void InitCalendar()
    {
        Open(isRace: false, isStory: false);
        if (CalendarWindow.Instance.Alive() is { } calendar)
        {
            EarnedThing row;
            if (string.IsNullOrEmpty(calendar.rewardItemCount))
                row = Row(calendar.rewardCurKey, (int)calendar.rewardCurValue);
            else
                row = Row(calendar.rewardItem, int.TryParse(calendar.rewardItemCount, out var count) ? count : 1);
            await ShowStack(row, 0, 1);
        }
        if (_continuePanel)
            _continuePanel.Open();
    }

    /// <summary>Shows a pack that the store has paid out.</summary>
    public void InitStorePrefab(string rewardTypeSTR, int rewardCount)
    {
        Open(isRace: false, isStory: false);
        if (_continuePanel)
            _continuePanel.Open();
        _ = ShowStack(Row(rewardTypeSTR, rewardCount), 0, 1);
    }

    static EarnedThing Row(string? type, int count) => new() { Type = type ?? "", Count = count };

    void Open(bool isRace, bool isStory)
    {
        RemoveCards();
        cards = Kit.Area(root, "Stacks").Filling();
        race = isRace;
        story = isStory;
        BeginCards();
        stage.AnchorMax = stage.AnchorMax with { X = 1f };
        ShowPaymentState();
        HideParts();
        var isAfterDrive = GamePlayUIManager.Instance is { IsDestroyed: false, gameStarted: true };
        Canvas.Of(Transform)!.SortingOrder = isAfterDrive ? OrderAfterDrive : OrderInLobby;
        // The world stays visible behind the cards. The texts of another page would make the title unreadable.
        var (upper, lower) = isAfterDrive ? (0.25f, 0.7f) : (0.9f, 0.9f);
        var ground = GetComponent<Image>()!;
        ground.Color = Palette.BackLow with { A = upper };
        ground.LowerColor = Palette.BackLow with { A = lower };
        this.SlideIn();
    }

    /// <summary>Hides everything that lets the player continue.</summary>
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

    // ---- Leaving ----

    /// <summary>Closes the page. A payment that arrives later is shown in the garage.</summary>
    public override void Hide()
    {
        base.Hide();
        RemoveCards();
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
        else if (race)
            Events.UIGamePlay.ShowRaceLB1.Call();
        else if (ResetManager.Instance)
            ResetManager.Instance.Reset();
    }
}
