namespace ZarnStudios;

/// <summary>The result of a race: the player's place and time, and who else came in.</summary>
public sealed partial class RaceFinishedPanel : UISubPanel
{
    /// <summary>Whoever still presses keys for his car doesn't skip his result by them. Milliseconds.</summary>
    const int PauseBeforeButton = 1000;

    static readonly string[] Statuses = ["", "WINNER!", "SO CLOSE!", "NOT BAD!", "TRY AGAIN!"];

    [Authored]
    public PlaceBadge Badge = null!;

    [Authored]
    public TextLabel placeStatusText = null!,
        timeText = null!,
        levelText = null!;

    /// <summary>The places that the player didn't take.</summary>
    [Authored]
    public ResultRow[] Others = [];

    [Authored]
    public Button continueButton = null!;

    /// <summary>1 to 4; 0 for none.</summary>
    [Runtime]
    public int racePlace { get; private set; }

    /// <summary>The player doesn't want to look at it any longer.</summary>
    [Runtime]
    public bool IsSeen { get; private set; }

    public readonly record struct RaceFinish(string lvlStr, string placeStr, string timeStr);

    public void Init(RaceFinish result)
    {
        racePlace = Array.IndexOf(["1.", "2.", "3.", "4."], result.placeStr) + 1;
        placeStatusText.Say(Statuses[racePlace]);
        Badge.Show(racePlace);
        timeText.Text = result.timeStr;
        levelText.Say(result.lvlStr);
        OfferWayOn();
        if (RaceModeManager.Instance.Alive() is not { } races)
            return;
        ShowOthers(races.Results);
    }

    /// <summary>Online the others come in one after the other.</summary>
    protected override void OnEnabled()
    {
        Hear(continueButton.OnClick, () => IsSeen = true);
        Hear(Events.UIGamePlay.ShowFinishedScore, () =>
        {
            if (RaceModeManager.Instance.Alive() is { } races)
                ShowOthers(races.Results);
        });
    }

    async void OfferWayOn()
    {
        IsSeen = false;
        continueButton.SceneObject.SetActive(false);
        await Delay.Milliseconds(PauseBeforeButton, this);
        continueButton.SceneObject.SetActive(true);
        Game.Current.Interface.Focused = continueButton;
    }

    void ShowOthers(IReadOnlyList<RaceResult> results)
    {
        var row = 0;
        for (var place = 1; place <= results.Count && row < Others.Length; place++)
            if (!results[place - 1].IsPlayer)
                Others[row++].Show(place, results[place - 1]);
        for (; row < Others.Length; row++)
            Others[row].Show(0, null);
    }
}
