using Nimbo;
using Nimbo.UI;
using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

/// <summary>
/// Credits what a drive has earned and shows it as stacks of cards, then the way on. Rewards that were paid elsewhere (the
/// calendar's, packs from the store) are only shown.
/// </summary>
public sealed partial class GenericRewardPanel : UISubPanel
{
    /// <summary>Of 1000: the bonus is drawn against the sum of its rows' percents.</summary>
    const int BonusDraw = 1000;

    public RaceGenericPanel? _raceGenericPanel;
    public StoryGenericPanel? _storyGenericPanel;
    public RewardContinuePanel? _continuePanel;
    [Authored] public Button homeButton = null!, leaderBoardButton = null!;

    /// <summary>What the shown rewards are for.</summary>
    [Runtime] public bool race, story;
    /// <summary>The bonus page is still to show.</summary>
    [Runtime] bool bonus;
    [Runtime] int totalBonusPercent, percentInsideBonus;
    [Runtime] GPBonusRewardClass[] bonusRewardList = [];
    /// <summary>Goes up with each opening: what an earlier one still waits for is over.</summary>
    [Runtime] int opening;

    /// <summary>The player can go on.</summary>
    public bool IsWayOnOpen => _raceGenericPanel.Alive()?.IsActiveAndEnabled == true
        || _storyGenericPanel.Alive()?.IsActiveAndEnabled == true || homeButton.IsActiveAndEnabled;

    /// <summary>After a drive money lies over the page, and grows; in the lobby the page lies over all windows.</summary>
    const int OrderAfterDrive = 15, OrderInLobby = 40;


    protected override void OnEnabled()
    {
        Hear(homeButton.OnClick, HomeButtonClicked);
        Hear(leaderBoardButton.OnClick, HomeButtonClicked);
    }

    // ---- What is shown ----

    /// <summary>The reward of the player's place.</summary>
    public async void InitRace()
    {
        Open(isRace: true, isStory: false);
        var own = opening;
        if (RaceModeManager.Instance is { IsDestroyed: false, racePrefab: { IsDestroyed: false } prefab } races)
        {
            var (rows, bonuses) = (prefab.raceClass.RewardsOf(races.playerRaceIndex), prefab.raceClass.BonusesOf(races.playerRaceIndex));
            await Earn(rows, CheckBonus(bonuses) ? bonuses[Game.Random.Next(bonuses.Length)] : null);
        }
        if (own != opening) return;
        switch (PrefManager._Instance!.GetTutorialLevel())
        {
            case TutorialLevel.NewPlayer: Events.UITutorial.ShowTutorial.Call(3); break;
            // The game was closed before the upgrade lesson: it comes after this race.
            case TutorialLevel.SecondRace or TutorialLevel.Upgrade: Events.UITutorial.ShowTutorial.Call(5); break;
            case TutorialLevel.ThirdRace: Events.UITutorial.ShowTutorial.Call(8); break;
            default:
                ShowNextPage();
                leaderBoardButton.SceneObject.SetActive(true);
                if (_raceGenericPanel) _raceGenericPanel.Open();
                break;
        }
    }

    /// <summary>The reward of a won story mission or a parking level.</summary>
    public async void InitStory()
    {
        Open(isRace: false, isStory: GamePlayManager.Mode == GameModeEnum.story);
        var own = opening;
        if (GamePlayManager.Mode == GameModeEnum.parking && ParkModeManager.Instance.Alive()?.parkPrefab.Alive() is { } level)
            await Earn(level.parkClass.reward0, null);
        else if (story && StoryModeManager.Instance.Alive() is { } stories
            && stories.storyObjectPrefab.Alive()?.storyClass is { } mission)
        {
            var bonuses = mission.BonusesOf(stories.tmpStoryDiff);
            await Earn(mission.RewardsOf(stories.tmpStoryDiff), CheckBonus(bonuses) ? bonuses[Game.Random.Next(bonuses.Length)] : null);
        }
        if (own != opening) return;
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
        var own = opening;
        if (CalendarWindow.Instance.Alive() is { } calendar)
            await ShowRow(string.IsNullOrEmpty(calendar.rewardItemCount)
                ? Row(calendar.rewardCurKey, (int)calendar.rewardCurValue)
                : Row(calendar.rewardItem, int.TryParse(calendar.rewardItemCount, out var count) ? count : 1), 0, 1);
        if (own == opening && _continuePanel) _continuePanel.Open();
    }

    /// <summary>A pack that the store has paid out.</summary>
    public void InitStorePrefab(string rewardTypeSTR, int rewardCount)
    {
        Open(isRace: false, isStory: false);
        if (_continuePanel) _continuePanel.Open();
        _ = ShowRow(Row(rewardTypeSTR, rewardCount), 0, 1);
    }

    static GPRewardClass Row(string? type, int count) => new() { rewardTypeSTR = type ?? "", rewardCount = count };

    void Open(bool isRace, bool isStory)
    {
        opening++;
        (race, story, bonus) = (isRace, isStory, false);
        ClearCards();
        HideParts();
        var isAfterDrive = GamePlayUIManager.Instance is { IsDestroyed: false, gameStarted: true };
        Canvas.Of(Transform)!.SortingOrder = isAfterDrive ? OrderAfterDrive : OrderInLobby;
        this.ComeIn();
    }

    /// <summary>The ways on.</summary>
    public void HideParts()
    {
        if (_raceGenericPanel) _raceGenericPanel.SceneObject.SetActive(false);
        if (_storyGenericPanel) _storyGenericPanel.SceneObject.SetActive(false);
        if (_continuePanel) _continuePanel.SceneObject.SetActive(false);
        homeButton.SceneObject.SetActive(false);
        leaderBoardButton.SceneObject.SetActive(false);
    }

    // ---- Paying ----

    /// <summary>Pays all rows at once; whoever leaves before their cards have landed loses nothing.</summary>
    async Task Earn(GPRewardClass[] rows, GPBonusRewardClass? extra)
    {
        if (extra is not null) rows = [.. rows, Row(extra.rewardBonusTypeSTR, extra.rewardBonusCount)];
        foreach (var row in rows) Credit(row);
        var own = opening;
        for (var i = 0; i < rows.Length && own == opening; i++) await ShowRow(rows[i], i, rows.Length);
    }

    void Credit(GPRewardClass row)
    {
        if (Enum.IsDefined(typeof(CurrencyPanel.CurrencyEnum), row.rewardTypeSTR))
        {
            if (CurrencyPanel.Instance) CurrencyPanel.Instance.AddCurrency(row.rewardTypeSTR, row.rewardCount);
        }
        else if (row.rewardTypeSTR == RewardCard.Experience)
            NimboModule.Get<NimboProfileModule>().AddExpirienceToProfile(row.rewardCount, null);
        else Grant(row.rewardTypeSTR, row.rewardCount);
    }

    /// <summary>A won car comes to the garage as a bought one does.</summary>
    async void Grant(string item, int count)
    {
        var granted = await this.Ask<NimboGrantItemsResult>(done =>
            NimboModule.Get<NimboItemsModule>().GrantItems([.. Enumerable.Repeat(item, count)], done));
        if (!granted.IsSuccess)
        {
            Log.Warning($"{item} can't be granted: {granted.Error?.Message}");
            new PopupViewer().ShowSimplePopup(new("Error", granted.Error?.Message ?? ""));
            return;
        }
        if (!RewardCard.IsCar(item) || !CustomizationManager.Instance) return;
        new PopupViewer().ShowLoadingFadePopup();
        CustomizationManager.Instance.BuyedNewCar(item);
    }

    /// <summary>Each draw of one opened game is less likely to win than the last.</summary>
    bool CheckBonus(GPBonusRewardClass[] rows)
    {
        if (rows.Length == 0) return false;
        bonusRewardList = rows;
        totalBonusPercent += rows.Sum(static row => row.bonusPercent);
        bonus = Game.Random.Next(BonusDraw) > totalBonusPercent;
        if (bonus) percentInsideBonus = Game.Random.Next(rows.Length);
        return bonus;
    }

    /// <summary>A won bonus comes before the results.</summary>
    void ShowNextPage() => leaderBoardButton.GetComponentInChildren<TextLabel>(includeInactive: true)!.Say(bonus ? "BONUS" : "RESULTS");

    void ShowBonusPage()
    {
        bonus = false;
        ShowNextPage();
        ClearCards();
        if (percentInsideBonus >= bonusRewardList.Length) return;
        var row = Row(bonusRewardList[percentInsideBonus].rewardBonusTypeSTR, bonusRewardList[percentInsideBonus].rewardBonusCount);
        Credit(row);
        _ = ShowRow(row, 0, 1);
    }

    // ---- Leaving ----

    public void HomeButtonClicked()
    {
        if (GamePlayManager.Mode == GameModeEnum.parking)
        {
            Hide();
            SceneObject.SetActive(false);
            if (GamePlayUIManager.Instance.Alive()?.parkLastPanel.Alive() is not { } end) return;
            end.Show();
            end.Init(true);
        }
        else if (bonus) ShowBonusPage();
        else if (race) Events.UIGamePlay.ShowRaceLB1.Call();
        else if (ResetManager.Instance) ResetManager.Instance.Reset();
    }
}
